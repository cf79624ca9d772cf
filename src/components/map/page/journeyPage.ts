import type { Position } from '../../../api/places';
import { send } from './bridge';
import {
  CAPITAL,
  L,
  onceSized,
  openMap,
  showMissing,
  takeLibrary,
  type TileSettings,
} from './openMap';
import { element, popupElement, openByKeyboard, preparePopups } from './popupElement';

export interface JourneyStop {
  number: number;
  at: Position;
  fill: string;
  copyColor: string;
  kind: string;
  label: string;
  sub: string;
  date: string;
}

export interface JourneyPageSettings extends TileSettings {
  /** Of all events, also those without a position. */
  count: number;
  stops: JourneyStop[];
  lines: { color: string; points: Position[] }[];
}

const clearOfZoomButtons: [x: number, y: number] = [64, 12];

window.onerror = (message, _source, line) => send({ a: 'js_error', m: String(message), l: line });

export function start({ count, stops, lines, ...tiles }: JourneyPageSettings): void {
  if (!takeLibrary()) {
    showMissing();
    send({ a: 'maplib_missing' });
    return;
  }
  // The mouse wheel scrolls the screen around the map.
  const options = { center: stops[0]?.at ?? CAPITAL, zoom: 11, zoomControl: false };
  const { map } = openMap({ ...options, scrollWheelZoom: false }, tiles);
  map.getContainer().className += ' journey';
  L.control.zoom({ zoomInTitle: 'Zoom avant', zoomOutTitle: 'Zoom arrière' }).addTo(map);
  preparePopups(map);

  for (const { color, points } of lines) {
    if (points.length < 2) continue;
    L.polyline(points, {
      color,
      weight: 4,
      opacity: 0.9,
      dashArray: '8,6',
      lineCap: 'round',
      lineJoin: 'round',
      interactive: false,
    }).addTo(map);
  }

  const markers = L.featureGroup().addTo(map);
  for (const stop of stops) openByKeyboard(drawStop(stop).addTo(markers));
  if (stops.length > 1) {
    onceSized(map, () => map.fitBounds(markers.getBounds().pad(0.2), { maxZoom: 15 }));
  }
  send({ a: 'map_ready', count });
}

function drawStop(stop: JourneyStop) {
  const disc = element('div', 'stop', String(stop.number));
  disc.style.backgroundColor = stop.fill;
  disc.style.borderColor = stop.copyColor;
  const marker = L.marker(stop.at, {
    icon: L.divIcon({ html: disc, className: '', iconSize: [30, 30], popupAnchor: [0, -15] }),
  });
  marker.on('add', () => {
    const name = [`${stop.number}`, stop.kind, stop.label].filter(Boolean).join(', ');
    marker.getElement()?.setAttribute('aria-label', name);
  });
  return marker.bindPopup(() => describe(stop), {
    minWidth: 150,
    maxWidth: 200,
    autoPanPaddingTopLeft: clearOfZoomButtons,
    autoPanPaddingBottomRight: [8, 8],
  });
}

function describe({ label, sub, date }: JourneyStop): HTMLElement {
  const popup = popupElement({ title: label, lines: sub ? [sub] : [] }, {});
  if (date) popup.append(element('div', 'popup-date', date));
  return popup;
}
