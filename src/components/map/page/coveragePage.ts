import type { CircleMarkerOptions } from 'leaflet';

import type { Count, MapRelay, MapZone } from '../../../api/followUp';
import type { Position } from '../../../api/places';
import { COVERAGE_COLORS as COLORS } from '../markerLooks';
import { send } from './bridge';
import { nameDot, openNearest } from './drawMarkers';
import { isPlaced } from './markersFor';
import { CAPITAL, L, onceSized, openMap, takeLibrary, type TileSettings } from './openMap';
import { element, popupElement, preparePopups } from './popupElement';

export interface CoveragePayload {
  relays: MapRelay[];
  zones: MapZone[];
  radiusKm: number;
}

type CoverageTexts = Record<
  | 'depot'
  | 'member'
  | 'stock'
  | 'activity'
  | 'saturated'
  | 'inactive'
  | 'covered'
  | 'proposal'
  | 'fromMembers'
  | 'fromDemand'
  | 'proposalCounts'
  | 'inactiveRelays'
  | 'watch'
  | 'watchCounts'
  | 'high'
  | 'medium'
  | 'low',
  string
>;

export interface CoveragePageSettings extends TileSettings {
  texts: CoverageTexts;
}

declare global {
  interface Window {
    /** Called by the screen with the data to draw. */
    __covDraw?: (payload: CoveragePayload) => void;
    /** Pixels at the map's foot that the screen's legend covers. */
    __covBelow?: number;
  }
}

window.onerror = (message, _source, line) => send({ a: 'js_error', m: String(message), l: line });

send({ a: 'html_loaded' });

export function start({ texts, ...tileSettings }: CoveragePageSettings): void {
  if (!takeLibrary()) return send({ a: 'leaflet_missing' });
  const { map, tiles } = openMap({ center: CAPITAL, zoom: 12, zoomControl: false }, tileSettings);
  tiles.on('tileerror', ({ tile }) =>
    send({ a: 'tileerror', url: (tile as HTMLImageElement).src }),
  );
  map.attributionControl.setPosition('topright');
  preparePopups(map);
  const drawn = L.featureGroup().addTo(map);
  openNearest(map, drawn);

  const draw = ({ relays, zones, radiusKm }: CoveragePayload) => {
    drawn.clearLayers();
    const radius = (Number(radiusKm) || 3) * 1000;
    // Circles take no taps, or they would cover the dots beneath.
    const cover = (at: Position, look: CircleMarkerOptions) =>
      L.circle(at, { radius, interactive: false, ...look }).addTo(drawn);
    const addDot = (at: Position, look: CircleMarkerOptions, popup: HTMLElement) => {
      const dot = L.circleMarker(at, {
        color: COLORS.outline,
        weight: 2,
        fillOpacity: 0.92,
        ...look,
      });
      dot.bindPopup(popup, { minWidth: 170, maxWidth: 240 }).addTo(drawn);
      nameDot(dot, popup.firstElementChild?.textContent ?? '');
    };

    const points: Position[] = [];
    for (const relay of relays) {
      const at = positionOf(relay);
      if (!at) continue;
      points.push(at);
      const { inactif } = relay;
      const line = { color: COLORS.relay, weight: 1 };
      cover(at, { ...line, opacity: inactif ? 0.18 : 0.45, fillOpacity: inactif ? 0.03 : 0.07 });
      const look = inactif ? { radius: 7, weight: 1.5, fillOpacity: 0.35 } : { radius: 8 };
      addDot(at, { fillColor: COLORS.relay, ...look }, describeRelay(relay, texts));
    }
    for (const zone of zones) {
      const at = positionOf(zone);
      if (!at) continue;
      points.push(at);
      const look = zoneLook(zone);
      if (zone.kind === 'proposal') {
        const line = { color: look.fillColor, weight: 2, opacity: 0.75, dashArray: '6,6' };
        cover(at, { ...line, fillOpacity: 0.06 });
      }
      addDot(at, look, describeZone(zone, texts));
    }

    onceSized(map, () => {
      const below = Math.min(window.__covBelow ?? 0, map.getSize().y / 2);
      const [only] = points;
      if (points.length > 1) {
        const places = points.map(({ lat, lng }): [number, number] => [lat, lng]);
        const bounds = L.latLngBounds(places).pad(0.25);
        // Places at one point would be shown as near as the map can go.
        map.fitBounds(bounds, { paddingBottomRight: [0, below], maxZoom: 15 });
      } else if (only) map.setView(only, 13).panBy([0, below / 2], { animate: false });
    });
    send({ a: 'map_ready', n: points.length });
  };
  window.__covDraw = (payload) => {
    try {
      draw(payload);
    } catch (error) {
      send({ a: 'js_error', m: `draw:${(error as Error).message}` });
    }
  };
  send({ a: 'ready' });
}

function positionOf({ lat, lng }: { lat?: Count; lng?: Count }): Position | null {
  const at = { lat: Number(lat), lng: Number(lng) };
  return isPlaced(at) ? at : null;
}

function zoneLook({ kind, priority }: MapZone): CircleMarkerOptions {
  if (kind === 'covered') return { radius: 6, fillColor: COLORS.covered };
  if (kind !== 'proposal') return { radius: 5, weight: 1.5, fillColor: COLORS.watch };
  if (priority === 'haute') return { radius: 11, weight: 3, fillColor: COLORS.urgent };
  return { radius: priority === 'moyenne' ? 8 : 6, weight: 3, fillColor: COLORS.proposal };
}

const whole = (count?: Count) => Math.trunc(Number(count)) || 0;

const fill = (text: string, values: Record<string, string | number>) =>
  text.replace(/\{(\w+)\}/g, (name, key: string) => String(values[key] ?? name));

const popupWith = (
  title: string,
  lines: (string | null | undefined)[],
  badges: (string | false)[],
) => {
  const popup = popupElement({ title, lines: lines.flatMap((line) => line || []) }, {});
  for (const badge of badges) if (badge) popup.append(element('span', 'badge note', badge));
  return popup;
};

function describeRelay(relay: MapRelay, texts: CoverageTexts): HTMLElement {
  const { kind, name, ville, zone, stockees, pending, active90j, sature, inactif } = relay;
  return popupWith(
    `📦 ${kind === 'depot' ? texts.depot : texts.member} ${name ?? ''}`,
    [
      ville || zone,
      fill(texts.stock, { n: whole(stockees), p: whole(pending) }),
      fill(texts.activity, { n: whole(active90j) }),
    ],
    [!!sature && `⚠ ${texts.saturated}`, !!inactif && `⏳ ${texts.inactive}`],
  );
}

function describeZone(area: MapZone, texts: CoverageTexts): HTMLElement {
  const { kind, ville, priority, origin } = area;
  const zone = area.zone ?? '';
  const counts = { d: whole(area.demandes90j), m: whole(area.membres) };
  if (kind === 'covered') return popupWith(`🌱 ${zone}`, [ville, fill(texts.covered, counts)], []);
  if (kind !== 'proposal') {
    return popupWith(
      `🕒 ${fill(texts.watch, { zone })}`,
      [ville, fill(texts.watchCounts, counts)],
      [],
    );
  }
  const inactive = whole(area.relaisInactifs);
  return popupWith(
    `📍 ${fill(texts.proposal, { zone })}`,
    [
      ville,
      origin === 'membres' ? texts.fromMembers : texts.fromDemand,
      fill(texts.proposalCounts, counts),
      inactive > 0 ? `⏳ ${fill(texts.inactiveRelays, { n: inactive })}` : null,
    ],
    [priority === 'haute' ? texts.high : priority === 'moyenne' ? texts.medium : texts.low],
  );
}
