import type { CircleMarker } from 'leaflet';

import type { MapData, Position } from '../../../api/places';
import type { FocusPopup, Layers, ScreenMessage } from '../mapMessages';
import { markerColors } from '../markerLooks';
import { listen, send } from './bridge';
import { drawMarkers, openNearest } from './drawMarkers';
import { addHeadOffice } from './headOffice';
import { isPlaced, markersFor } from './markersFor';
import { CAPITAL, L, openMap, showMissing, takeLibrary, type TileSettings } from './openMap';
import {
  type IconPaths,
  type PopupContent,
  popupElement,
  popupOptions,
  preparePopups,
} from './popupElement';

export interface MapPageSettings extends TileSettings {
  icons: IconPaths;
  logo?: string;
}

interface Shown {
  data: Required<MapData>;
  search: string;
  layers: Layers;
}

const CLOSE_ZOOM = 14;

window.onerror = (message, _source, line) => send({ a: 'js_error', m: String(message), l: line });

send({ a: 'html_loaded' });

export function start(settings: MapPageSettings): void {
  if (!takeLibrary()) {
    showMissing();
    send({ a: 'maplib_missing' });
    return;
  }
  const { icons } = settings;
  const colors = markerColors(/dark/i.test(settings.tileUrl));
  const { map, tiles } = openMap({ center: CAPITAL, zoom: 12, zoomControl: false }, settings);
  tiles.on('tileerror', ({ tile }) =>
    send({ a: 'tileerror', url: (tile as HTMLImageElement).src }),
  );
  preparePopups(map);

  const markers = L.featureGroup().addTo(map);
  openNearest(map, markers);
  let shown: Shown = {
    data: { books: [], depots: [], members: [] },
    search: '',
    layers: { books: true, relays: true, members: true },
  };
  let memberDot: CircleMarker | undefined;
  let office: ReturnType<typeof addHeadOffice> | undefined;

  const draw = (change: Partial<Shown> = {}) => {
    const next = { ...shown, ...change };
    const found = markersFor(next.data, next.search, next.layers);
    // Unusable data make `markersFor` throw: stored only after it, they leave the map as it was.
    shown = next;
    drawMarkers(map, markers, found, { colors, icons });
  };

  const locate = ({ lat, lng }: Position) => {
    memberDot?.remove();
    map.closePopup();
    memberDot = L.circleMarker([lat, lng], {
      radius: 9,
      color: colors.outline,
      weight: 2,
      fillColor: colors.member,
      fillOpacity: 0.85,
      interactive: false,
    }).addTo(map);
    map.setView([lat, lng], CLOSE_ZOOM);
  };

  const focus = ({ lat, lng }: Position, popup: FocusPopup) => {
    if (!Number.isFinite(lat) || !Number.isFinite(lng)) return;
    // Without animation: a popup opened during one ends up in the wrong place.
    map.setView([lat, lng], CLOSE_ZOOM, { animate: false });
    const content = describeFocus(popup);
    if (content) map.openPopup(popupElement(content, icons), [lat, lng], popupOptions);
  };

  listen((message: ScreenMessage) => {
    switch (message.type) {
      case 'data':
        return draw({ data: message.payload });
      case 'filter':
        return draw({ search: message.q, layers: message.L });
      case 'locate':
        return locate(message);
      case 'tezi':
        return logged(() => {
          office?.remove();
          office = isPlaced(message) ? addHeadOffice(map, message, settings) : undefined;
        });
      case 'focus':
        return logged(() => focus(message, message.popup));
    }
  });
  map.on('zoomend', () => {
    logged(() => office?.resize());
    logged(draw);
  });
  // Called by the screen's own zoom buttons.
  Object.assign(window, {
    zoomIn: () => logged(() => map.zoomIn()),
    zoomOut: () => logged(() => map.zoomOut()),
  });
  send({ a: 'ready' });
}

/** One part that fails does not stop the others. */
function logged(run: () => void) {
  try {
    run();
  } catch (error) {
    console.error(error);
  }
}

function describeFocus(popup: FocusPopup): PopupContent | null {
  const lines = popup.sub ? [popup.sub] : [];
  switch (popup.kind) {
    case 'book': {
      const { id, copyId, title } = popup;
      return {
        icon: 'book-open',
        title,
        lines,
        button: {
          label: 'Voir ›',
          message: { a: 'nav', type: 'book', id, ...(copyId && { copyId }) },
        },
      };
    }
    case 'member':
    case 'depot': {
      const { kind, id, name } = popup;
      const label = kind === 'depot' ? 'Voir les livres ›' : 'Voir ›';
      return {
        icon: 'package',
        title: name,
        lines,
        button: { label, message: { a: 'nav', type: kind, id } },
      };
    }
    case 'event':
      return { icon: 'calendar', title: popup.name || 'Événement', lines };
    default:
      return null;
  }
}
