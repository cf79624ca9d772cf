import type { Map as LeafletMap, MapOptions } from 'leaflet';

import type { Position } from '../../../api/places';
import { L } from './library';

export interface TileSettings {
  tileUrl: string;
  /** Shown as markup, of which `cleanAttribution` leaves little. */
  attribution: string;
}

/** The middle of the capital. */
export const CAPITAL: Position = { lat: -18.9101, lng: 47.5362 };

/** A map over the whole page, with its tiles. */
export function openMap(options: MapOptions, { tileUrl, attribution }: TileSettings) {
  // There would be no way back from where a link leads.
  document.addEventListener('click', keepHere, true);
  const map: LeafletMap = L.map('map', options);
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
