import type { MapData, Position } from '../../api/places';

/** No page sends "relay" yet. */
export interface NavMessage {
  a: 'nav';
  type: 'book' | 'member' | 'depot' | 'relay' | 'tezi';
  id?: string;
  copyId?: string;
}

export interface BookGroupMessage {
  a: 'book_group';
  key: string;
  location: string;
}

/** From a map page to its screen. */
export type PageMessage =
  | NavMessage
  | BookGroupMessage
  | { a: 'html_loaded' | 'ready' | 'maplib_missing' | 'leaflet_missing' }
  | { a: 'js_error'; m: string; l?: number }
  | { a: 'tileerror'; url: string }
  | { a: 'map_ready'; count?: number; n?: number }
  | ({ a: 'picked' } & Position);

/** Shown at a requested place, even where no marker stands. */
export type FocusPopup =
  | { kind: 'book'; id: string; copyId?: string; title: string; sub: string }
  | { kind: 'member' | 'depot'; id: string; name: string; sub: string }
  | { kind: 'event'; name: string | null; sub: string | null };

export interface Layers {
  books: boolean;
  relays: boolean;
  members: boolean;
}

export interface HeadOffice extends Position {
  name?: string | null;
  address?: string | null;
  books_count: number;
}

export type ScreenMessage =
  | { type: 'data'; payload: Required<MapData> }
  | { type: 'filter'; q: string; L: Layers }
  | ({ type: 'locate' } & Position)
  | ({ type: 'tezi' } & HeadOffice)
  | ({ type: 'focus'; popup: FocusPopup } & Position);

const rounded = (degrees: number | string) => Math.round(Number(degrees) * 10000);

/** Places within about 11 metres share a key. */
export const groupKey = ({ lat, lng }: { lat: number | string; lng: number | string }) =>
  `${rounded(lat)}_${rounded(lng)}`;
