import type { DivIcon, Map as LeafletMap } from 'leaflet';

import type { HeadOffice } from '../mapMessages';
import { L } from './openMap';
import {
  element,
  type IconPaths,
  openByKeyboard,
  popupElement,
  popupOptions,
} from './popupElement';

interface Tier {
  size: number;
  logo: number;
  border: number;
  count: { size: number; font: number; offset: number; padding: number };
}

const far: Tier = {
  size: 24,
  logo: 18,
  border: 2,
  count: { size: 15, font: 9, offset: -4, padding: 4 },
};
const middle: Tier = {
  size: 34,
  logo: 27,
  border: 2.5,
  count: { size: 18, font: 10, offset: -5, padding: 4 },
};
const near: Tier = {
  size: 44,
  logo: 36,
  border: 3,
  count: { size: 22, font: 11, offset: -6, padding: 6 },
};

function tierAt(zoom: number): Tier {
  if (zoom >= 13) return near;
  return zoom >= 11 ? middle : far;
}

function drawBadge({ size, logo, border, count }: Tier, books: number, picture?: string): DivIcon {
  const badge = element('div', 'office');
  badge.style.borderWidth = `${border}px`;
  const image = document.createElement('img');
  image.alt = 'Tezi Varandel';
  if (picture) image.src = `data:image/png;base64,${picture}`;
  image.width = image.height = logo;
  badge.append(image);
  if (books > 0) {
    const number = element('span', 'office-count', String(books));
    Object.assign(number.style, {
      top: `${count.offset}px`,
      right: `${count.offset}px`,
      minWidth: `${count.size}px`,
      height: `${count.size}px`,
      padding: `0 ${count.padding}px`,
      borderRadius: `${count.size / 2}px`,
      fontSize: `${count.font}px`,
    });
    badge.append(number);
  }
  return L.divIcon({
    html: badge,
    className: '',
    iconSize: [size, size],
    iconAnchor: [size / 2, size / 2],
    popupAnchor: [0, -(size / 2 + 2)],
  });
}

export function addHeadOffice(
  map: LeafletMap,
  { lat, lng, name, address, books_count }: HeadOffice,
  { logo, icons }: { logo?: string; icons: IconPaths },
) {
  const books = parseInt(String(books_count), 10) || 0;
  let tier = tierAt(map.getZoom());
  const describe = () =>
    popupElement(
      {
        title: name || 'Tezi Varandel',
        lines: [
          ...(address ? [address] : []),
          ...(books > 0 ? [`${books} ${books === 1 ? 'livre' : 'livres'} au siège`] : []),
        ],
        button: { label: 'Voir les livres ›', message: { a: 'nav', type: 'tezi' } },
      },
      icons,
    );
  const marker = L.marker([lat, lng], {
    icon: drawBadge(tier, books, logo),
    zIndexOffset: 2000,
  });
  marker.bindPopup(describe, { ...popupOptions, offset: [0, 0] }).addTo(map);
  openByKeyboard(marker);

  return {
    remove: () => marker.remove(),
    resize() {
      const next = tierAt(map.getZoom());
      if (next === tier) return;
      tier = next;
      marker.setIcon(drawBadge(tier, books, logo));
      marker.getPopup()?.update();
    },
  };
}
