import type * as Leaflet from 'leaflet';

import type { Position } from '../../../api/places';
import { element } from './popupElement';

declare global {
  interface Window {
    L?: typeof Leaflet;
  }
}

export let L: typeof Leaflet;

/**
 * The library's own script runs after the page's first lines, so that its errors are reported too.
 * Says whether it is there.
 */
export function takeLibrary(): boolean {
  if (window.L) L = window.L;
  return Boolean(window.L);
}

export interface TileSettings {
  tileUrl: string;
  /** Shown as markup, of which `cleanAttribution` leaves little. */
  attribution: string;
}

/** The middle of the capital. */
export const CAPITAL: Position = { lat: -18.9101, lng: 47.5362 };

/** A map over the whole page, with its tiles. */
export function openMap(options: Leaflet.MapOptions, { tileUrl, attribution }: TileSettings) {
  // There would be no way back from where a link leads.
  document.addEventListener('click', keepHere, true);
  const map: Leaflet.Map = L.map('map', options);
  map.attributionControl.setPrefix(false);
  // A page may start before its view has a size, and its window does not tell of the first one.
  if ('ResizeObserver' in window) {
    new ResizeObserver(() => map.invalidateSize()).observe(map.getContainer());
  }
  const tiles = L.tileLayer(tileUrl, { attribution, maxZoom: 19, subdomains: 'abcd' }).addTo(map);
  return { map, tiles };
}

function keepHere(event: Event) {
  if (event.target instanceof Element && event.target.closest('a')) event.preventDefault();
}

export function showMissing(): void {
  const notice = element('div', 'missing');
  notice.append(element('strong', '', 'Carte indisponible'), "Leaflet n'a pas pu s'initialiser.");
  document.body.append(notice);
}
