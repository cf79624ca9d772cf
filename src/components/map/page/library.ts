import type * as Leaflet from 'leaflet';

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
