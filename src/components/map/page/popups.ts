import type {
  Layer,
  LeafletKeyboardEvent,
  Map as LeafletMap,
  PanInsideOptions,
  PopupOptions,
} from 'leaflet';

/** The screen's search field, chips and buttons lie over the map: what is read stays clear of them. */
export const clearOfControls = {
  paddingTopLeft: [12, 180],
  paddingBottomRight: [78, 40],
} satisfies PanInsideOptions;

export const popupOptions: PopupOptions = {
  minWidth: 170,
  maxWidth: 240,
  autoPanPaddingTopLeft: clearOfControls.paddingTopLeft,
  autoPanPaddingBottomRight: clearOfControls.paddingBottomRight,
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

/** Enter and the space bar open a marker's popup and lead into it; closing it leads back. */
export function openByKeyboard(marker: Layer): void {
  marker.on('keydown', ({ originalEvent: event }: LeafletKeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    const { activeElement } = document;
    marker.openPopup().once('popupclose', () => (activeElement as HTMLElement | null)?.focus());
    marker.getPopup()?.getElement()?.querySelector('button')?.focus();
  });
}
