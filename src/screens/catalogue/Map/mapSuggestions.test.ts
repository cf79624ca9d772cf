/*
 * Checks what suggestionsFor finds in a small fixed data set, by the number of hits for each kind
 * and by the detail line of the first hits.
 */
import { suggestionsFor } from './mapSuggestions';

const at = { lat: -18.9, lng: 47.5 };
const titles = Array.from({ length: 7 }, (_, i) => `Livre ${i}`);
const data = {
  books: [
    {
      ...at,
      location_name: 'Isoraka',
      books_count: 7,
      books: titles.map((title) => ({ uuid: title, copy_uuid: null, title, author: 'Rabe' })),
    },
  ],
  members: [
    {
      ...at,
      uuid: 'm',
      name: 'Lova',
      city: 'Ivato',
      is_relay: true,
      relay_depot_name: 'Livres & Cie',
    },
  ],
  depots: [
    { ...at, id: 7, name: 'Livrothèque', address: 'Rue 1', books_count: 1, member_name: 'Lova' },
  ],
};
/**
 * Counts come in the order books, members, depots, as the result object lists its keys.
 */
const counts = (text: string) =>
  Object.values(suggestionsFor(data, text)).map((found) => found.length);

// "LIVR" matches all seven books but is capped at five. It finds the member through the relay
// depot's name. "6 rabe" spans title and author.
test.each([
  ['l', [0, 0, 0]],
  [' l ', [0, 0, 0]],
  ['  LIVR ', [5, 1, 1]],
  ['6 rabe', [1, 0, 0]],
  ['rue', [0, 0, 1]],
  ['livrotheque', [0, 0, 1]],
])('%j finds %j', (text, expected) => expect(counts(text)).toEqual(expected));

test('each says where it is', () => {
  const { books, members, depots } = suggestionsFor(data, 'livr');
  expect([books[0]?.sub, members[0]?.sub, depots[0]?.sub]).toEqual([
    'Rabe · Isoraka',
    'Membre relais · Relais : Livres & Cie · Ivato',
    '1 livre · Géré par Lova · Rue 1',
  ]);
});
