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
 * Leaflet's script runs after the page's own, so that `window.onerror` reports its errors too.
 * False when it is missing.
 */
export function takeLibrary(): boolean {
  if (window.L) L = window.L;
  return Boolean(window.L);
}

export interface TileSettings {
  tileUrl: string;
  /** Markup, cleaned by `cleanAttribution`. */
  attribution: string;
}

export const CAPITAL: Position = { lat: -18.9101, lng: 47.5362 };

export function openMap(options: Leaflet.MapOptions, { tileUrl, attribution }: TileSettings) {
  // A link would replace the map, without a way back.
  document.addEventListener('click', keepHere, true);
  const map: Leaflet.Map = L.map('map', options);
  map.attributionControl.setPrefix(false);
  // The page may start before its view has a size, and no resize event tells of the first one.
  if ('ResizeObserver' in window) {
    new ResizeObserver(() => map.invalidateSize()).observe(map.getContainer());
  }
  const tiles = L.tileLayer(tileUrl, { attribution, maxZoom: 19, subdomains: 'abcd' }).addTo(map);
  // Leaflet does not ask again for tiles that failed.
  window.addEventListener('online', () => tiles.redraw());
  return { map, tiles };
}

/** On a map without a size yet, places cannot be fitted: it would show the whole world. */
export function onceSized(map: Leaflet.Map, fit: () => void) {
  const { x, y } = map.getSize();
  if (x > 0 && y > 0) fit();
  else map.once('resize', () => onceSized(map, fit));
}

function keepHere(event: Event) {
  if (event.target instanceof Element && event.target.closest('a')) event.preventDefault();
}

export function showMissing(): void {
  const notice = element('div', 'missing');
  notice.append(element('strong', '', 'Carte indisponible'), "Leaflet n'a pas pu s'initialiser.");
  document.body.append(notice);
}
