/*
 * Searches the loaded map data for books, members and depots that match a typed text, and turns
 * each hit into a position with the contents of its popup.
 */
import type { MapData, Position } from '../../../api/places';
import type { FocusPopup } from '../../../components/map/mapMessages';
import { foldText } from '../../../utils/foldText';

/**
 * Popups of kind "event" are excluded, as they come from a position another screen asks for and
 * not from a search.
 */
export type MapSuggestion = Position & Exclude<FocusPopup, { kind: 'event' }>;

interface Suggestions {
  books: MapSuggestion[];
  members: MapSuggestion[];
  depots: MapSuggestion[];
}

export const MIN_TEXT_LENGTH = 2;
const MAX_OF_EACH = 5;

type Texts = (string | null | undefined | false)[];

/**
 * Empty, null and false parts vanish together with their separator, so callers can pass conditions
 * directly.
 */
const joined = (...parts: Texts) => parts.filter(Boolean).join(' · ');

/** The first matches of each kind, also of those that the map does not show at the moment. */
export function suggestionsFor(data: Required<MapData>, text: string): Suggestions {
  const wanted = foldText(text.trim());
  if (wanted.length < MIN_TEXT_LENGTH) return { books: [], members: [], depots: [] };
  // The parts are searched as one string, so a text may run from one field into the next: "6 rabe"
  // is found in "livre 6 rabe".
  const matches = (...parts: Texts) =>
    foldText(parts.map((part) => part || '').join(' ')).includes(wanted);

  const books: MapSuggestion[] = [];
  for (const { lat, lng, location_name, books: together } of data.books) {
    for (const { uuid, copy_uuid, title, author } of together) {
      // This leaves just the inner loop. Later places stop at their first book in turn, so the cap
      // holds over all places together.
      if (books.length === MAX_OF_EACH) break;
      if (!matches(title, author)) continue;
      const sub = joined(author, location_name);
      books.push({ kind: 'book', id: uuid, copyId: copy_uuid ?? undefined, title, sub, lat, lng });
    }
  }

  const members = data.members
    .filter(({ name, city, relay_depot_name }) => matches(name, city, relay_depot_name))
    .slice(0, MAX_OF_EACH)
    .map(({ uuid, name, city, is_relay, relay_depot_name, lat, lng }): MapSuggestion => {
      const relay = relay_depot_name && `Relais : ${relay_depot_name}`;
      const sub = joined(is_relay ? 'Membre relais' : '', relay, city);
      return { kind: 'member', id: uuid, name, sub, lat, lng };
    });

  // The manager's name appears in the detail line but is not searched.
  const depots = data.depots
    .filter(({ name, address }) => matches(name, address))
    .slice(0, MAX_OF_EACH)
    .map(({ id, name, address, books_count = 0, member_name, lat, lng }): MapSuggestion => {
      // A count of 0 gives false, which joined drops; 1 gives "1 livre" and 3 gives "3 livres".
      const count = books_count > 0 && `${books_count} ${books_count === 1 ? 'livre' : 'livres'}`;
      const sub = joined(count, member_name && `Géré par ${member_name}`, address);
      return { kind: 'depot', id: String(id), name, sub, lat, lng };
    });
  return { books, members, depots };
}
