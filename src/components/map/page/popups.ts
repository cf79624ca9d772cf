import type { Map as LeafletMap, PopupOptions } from 'leaflet';

/** The screen's search field, chips and buttons lie over the map: popups stay clear of them. */
export const popupOptions: PopupOptions = {
  minWidth: 170,
  maxWidth: 240,
  autoPanPaddingTopLeft: [12, 180],
  autoPanPaddingBottomRight: [12, 40],
};

/** The library names its close button in English, and Escape closes only while the map has focus. */
export function preparePopups(map: LeafletMap): void {
  map.on('popupopen', ({ popup }) => {
    const close = popup.getElement()?.querySelector('.leaflet-popup-close-button');
    close?.setAttribute('aria-label', 'Fermer');
  });
  map.getContainer().addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') map.closePopup();
  });
}
