import type { MapData, Position } from '../../../api/places';
import type { FocusPopup } from '../../../components/map/mapMessages';

/** A place that the search text finds, and the popup that shows it on the map. */
export type MapSuggestion = Position & Exclude<FocusPopup, { kind: 'event' }>;

export interface Suggestions {
  books: MapSuggestion[];
  members: MapSuggestion[];
  depots: MapSuggestion[];
}

/** How long a text must be, without the blanks around it, to be looked for. */
export const LEAST_TEXT = 2;
const MOST = 5;

type Texts = (string | null | undefined | false)[];

const joined = (...parts: Texts) => parts.filter(Boolean).join(' · ');

/** The first few of each kind, in the order of the data, whatever layers the map shows. */
export function suggestionsFor(data: Required<MapData>, text: string): Suggestions {
  const wanted = text.trim().toLowerCase();
  if (wanted.length < LEAST_TEXT) return { books: [], members: [], depots: [] };
  const matches = (...parts: Texts) =>
    parts.map((part) => part || '').join(' ').toLowerCase().includes(wanted);

  const books: MapSuggestion[] = [];
  for (const { lat, lng, location_name, books: together } of data.books) {
    for (const { uuid, copy_uuid, title, author } of together) {
      if (books.length === MOST) break;
      if (!matches(title, author)) continue;
      const sub = joined(author, location_name);
      books.push({ kind: 'book', id: uuid, copyId: copy_uuid ?? undefined, title, sub, lat, lng });
    }
  }

  const members = data.members
    .filter(({ name, city, relay_depot_name }) => matches(name, city, relay_depot_name))
    .slice(0, MOST)
    .map(({ uuid, name, city, is_relay, relay_depot_name, lat, lng }): MapSuggestion => {
      const relay = relay_depot_name && `Relais : ${relay_depot_name}`;
      const sub = joined(is_relay ? 'Membre relais' : '', relay, city);
      return { kind: 'member', id: uuid, name, sub, lat, lng };
    });

  const depots = data.depots
    .filter(({ name, address }) => matches(name, address))
    .slice(0, MOST)
    .map(({ id, name, address, books_count = 0, member_name, lat, lng }): MapSuggestion => {
      const count = books_count > 0 && `${books_count} ${books_count === 1 ? 'livre' : 'livres'}`;
      const sub = joined(count, member_name && `Géré par ${member_name}`, address);
      return { kind: 'depot', id: String(id), name, sub, lat, lng };
    });
  return { books, members, depots };
}
