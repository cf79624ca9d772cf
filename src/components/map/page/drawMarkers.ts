import type { CircleMarker, FeatureGroup, LeafletKeyboardEvent, Map as LeafletMap } from 'leaflet';

import { groupKey } from '../mapMessages';
import type { MarkerColors } from '../markerLooks';
import type { Marker } from './markersFor';
import { L } from './openMap';
import {
  clearOfControls,
  type IconPaths,
  openByKeyboard,
  popupElement,
  popupOptions,
} from './popupElement';

const CENTRE_COLOR = '#8B9BB4';

const TAP_REACH = 22;

function groupByPoint(markers: Marker[]): Marker[][] {
  const groups = new Map<string, Marker[]>();
  for (const marker of markers) {
    const key = groupKey(marker.at);
    const group = groups.get(key);
    if (group) group.push(marker);
    else groups.set(key, [marker]);
  }
  return [...groups.values()];
}

export function drawMarkers(
  map: LeafletMap,
  group: FeatureGroup,
  markers: Marker[],
  { colors, icons }: { colors: MarkerColors; icons: IconPaths },
): void {
  group.clearLayers();
  for (const together of groupByPoint(markers)) {
    together.forEach((marker, index) => {
      let at = L.latLng(marker.at);
      if (together.length > 1) {
        const moved = map.latLngToContainerPoint(at).add(spreadOffset(index, together.length));
        const start = at;
        at = map.containerPointToLatLng(moved);
        L.polyline([start, at], {
          color: colors.spread,
          weight: 2,
          opacity: 0.8,
          dashArray: '2,3',
          interactive: false,
        }).addTo(group);
      }
      const dot = L.circleMarker(at, {
        radius: 7,
        color: colors.outline,
        weight: 1.5,
        fillColor: colors[marker.color],
        fillOpacity: 0.9,
      });
      dot.bindPopup(() => popupElement(marker.popup, icons), popupOptions).addTo(group);
      makeReachable(map, dot, marker);
    });
    const [first] = together;
    if (first && together.length > 1) {
      L.circleMarker(first.at, {
        radius: 3,
        stroke: false,
        fillColor: CENTRE_COLOR,
        fillOpacity: 1,
        interactive: false,
      }).addTo(group);
    }
  }
}

/** Leaflet gives its dots neither keyboard focus nor a name for screen readers. */
export function nameDot(dot: CircleMarker, name: string): void {
  const drawn = dot.getElement();
  drawn?.setAttribute('tabindex', '0');
  drawn?.setAttribute('role', 'button');
  drawn?.setAttribute('aria-label', name);
  openByKeyboard(dot);
}

function makeReachable(map: LeafletMap, dot: CircleMarker, { popup }: Marker) {
  const place = popup.place || popup.lines?.[0];
  nameDot(dot, [popup.title, place].filter(Boolean).join(', '));
  // A tap gives focus too: moved on focus, the map would slide away under the finger.
  dot.on('keyup', ({ originalEvent }: LeafletKeyboardEvent) => {
    if (originalEvent.key === 'Tab') map.panInside(dot.getLatLng(), clearOfControls);
  });
}

export function openNearest(map: LeafletMap, group: FeatureGroup): void {
  map.on('click', ({ containerPoint }) => {
    let nearest: CircleMarker | undefined;
    let least = TAP_REACH;
    group.eachLayer((layer) => {
      if (!(layer instanceof L.CircleMarker) || !layer.getPopup()) return;
      const distance = containerPoint.distanceTo(map.latLngToContainerPoint(layer.getLatLng()));
      if (distance > least) return;
      nearest = layer;
      least = distance;
    });
    nearest?.openPopup();
  });
}

/**
 * Markers at one point stand in a circle around it. Gives the offset of one in pixels: the first
 * goes to the right, the others follow clockwise.
 */
export function spreadOffset(index: number, count: number): [x: number, y: number] {
  const angle = (2 * Math.PI * index) / count;
  const distance = 30 + 5 * Math.min(count, 10);
  return [distance * Math.cos(angle), distance * Math.sin(angle)];
}
