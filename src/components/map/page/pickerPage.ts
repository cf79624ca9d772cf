import type { Position } from '../../../api/places';
import { send } from './bridge';
import { CAPITAL, L, openMap, showMissing, takeLibrary, type TileSettings } from './openMap';

export interface PickerPageSettings extends TileSettings {
  startingPoint: Position | null;
}

const STEP_PX = 8;
const steps: Record<string, [x: number, y: number] | undefined> = {
  ArrowLeft: [-STEP_PX, 0],
  ArrowRight: [STEP_PX, 0],
  ArrowUp: [0, -STEP_PX],
  ArrowDown: [0, STEP_PX],
};

window.onerror = (message) => send({ a: 'js_error', m: String(message) });

export function start({ startingPoint, ...tiles }: PickerPageSettings): void {
  if (!takeLibrary()) return showMissing();
  const center = startingPoint ?? CAPITAL;
  const { map } = openMap({ center, zoom: startingPoint ? 15 : 12, zoomControl: false }, tiles);
  L.control.zoom({ zoomInTitle: 'Zoom avant', zoomOutTitle: 'Zoom arrière' }).addTo(map);

  const pin = L.marker(center, {
    draggable: true,
    icon: L.divIcon({ className: 'pin', iconSize: [30, 30], iconAnchor: [15, 30] }),
  }).addTo(map);
  const pick = () => {
    const { lat, lng } = pin.getLatLng();
    send({ a: 'picked', lat, lng });
  };
  pin.on('dragend', pick);
  map.on('click', ({ latlng }) => {
    pin.setLatLng(latlng);
    pick();
  });

  const drawn = pin.getElement();
  drawn?.setAttribute('aria-label', 'Repère, à déplacer avec les flèches');
  drawn?.addEventListener('keydown', (event) => {
    const step = steps[event.key];
    if (!step) return;
    event.preventDefault();
    const moved = map.latLngToContainerPoint(pin.getLatLng()).add(step);
    pin.setLatLng(map.containerPointToLatLng(moved));
    map.panInside(pin.getLatLng(), { padding: [40, 40] });
    pick();
  });

  if (startingPoint) pick();
  send({ a: 'ready' });
}
