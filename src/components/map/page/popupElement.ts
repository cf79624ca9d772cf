import type {
  Layer,
  LeafletKeyboardEvent,
  Map as LeafletMap,
  PanInsideOptions,
  PopupOptions,
} from 'leaflet';

import type { PageMessage } from '../mapMessages';
import { send } from './bridge';

export interface PopupContent {
  icon?: string;
  title: string;
  badge?: { text: string; tone: 'green' | 'red' };
  place?: string;
  lines?: string[];
  button?: { label: string; message: PageMessage };
}

export type IconPaths = Record<string, string>;

export function element(tag: string, className: string, text = ''): HTMLElement {
  const made = document.createElement(tag);
  made.className = className;
  made.textContent = text;
  return made;
}

function drawing(path = ''): SVGElement {
  const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');
  svg.setAttribute('viewBox', '0 0 24 24');
  svg.setAttribute('aria-hidden', 'true');
  const line = document.createElementNS('http://www.w3.org/2000/svg', 'path');
  line.setAttribute('d', path);
  svg.appendChild(line);
  return svg;
}

/** Members wrote these texts: they are set as text, never as markup. */
export function popupElement(content: PopupContent, icons: IconPaths): HTMLElement {
  const { icon, title, badge, place, lines = [], button } = content;
  const popup = element('div', 'popup');
  const withIcon = (made: HTMLElement, name: string) => {
    made.insertBefore(document.createTextNode(' '), made.firstChild);
    made.insertBefore(drawing(icons[name]), made.firstChild);
    return made;
  };

  const heading = element('div', 'popup-title', title);
  if (icon) withIcon(heading, icon);
  if (badge) heading.append(' ', element('span', `badge ${badge.tone}`, badge.text));
  popup.append(heading);
  if (place) popup.append(withIcon(element('div', 'popup-line', place), 'map-pin'));
  for (const line of lines) popup.append(element('div', 'popup-line', line));
  if (button) {
    const made = element('button', 'popup-button', button.label);
    made.addEventListener('click', () => send(button.message));
    popup.append(made);
  }
  return popup;
}

/** In pixels: keeps popups clear of the search field, chips and buttons that lie over the map. */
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

/** Leaflet names its close button in English, and closes on Escape only while the map has focus. */
export function preparePopups(map: LeafletMap): void {
  map.on('popupopen', ({ popup }) => {
    const close = popup.getElement()?.querySelector('.leaflet-popup-close-button');
    close?.setAttribute('aria-label', 'Fermer');
  });
  map.getContainer().addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') map.closePopup();
  });
}

export function openByKeyboard(marker: Layer): void {
  marker.on('keydown', ({ originalEvent: event }: LeafletKeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    const { activeElement } = document;
    marker.openPopup().once('popupclose', () => (activeElement as HTMLElement | null)?.focus());
    marker.getPopup()?.getElement()?.querySelector('button')?.focus();
  });
}
