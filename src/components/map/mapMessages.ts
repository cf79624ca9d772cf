import type { MapData, Position } from '../../api/places';

/** Opens a screen. No page sends "relay" yet. */
export interface NavMessage {
  a: 'nav';
  type: 'book' | 'member' | 'depot' | 'relay' | 'tezi';
  id?: string;
  copyId?: string;
}

/** Opens the list of the books at one place, found again by its `groupKey`. */
export interface BookGroupMessage {
  a: 'book_group';
  key: string;
  location: string;
}

/** What a map page tells its screen. */
export type PageMessage =
  | NavMessage
  | BookGroupMessage
  | { a: 'html_loaded' | 'ready' | 'maplib_missing' | 'leaflet_missing' }
  | { a: 'js_error'; m: string; l?: number }
  | { a: 'tileerror'; url: string }
  | { a: 'map_ready'; count?: number; n?: number }
  | ({ a: 'picked' } & Position);

/** A place to show although no marker may stand there. */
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

/** What the map screen tells its page. */
export type ScreenMessage =
  | { type: 'data'; payload: Required<MapData> }
  | { type: 'filter'; q: string; L: Layers }
  | ({ type: 'locate' } & Position)
  | ({ type: 'tezi' } & HeadOffice)
  | ({ type: 'focus'; popup: FocusPopup } & Position);

/** Page and screen share no memory: they send each other these as JSON texts. */
export type MapBridgeMessage = PageMessage | ScreenMessage;

const rounded = (degrees: number | string) => Math.round(Number(degrees) * 10000);

/** One key for what stands within about 11 metres: by it page and screen find the same place. */
export const groupKey = ({ lat, lng }: { lat: number | string; lng: number | string }) =>
  `${rounded(lat)}_${rounded(lng)}`;
