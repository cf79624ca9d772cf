import type { Book } from '../../../api/books';
import type { Recommendation } from '../../../api/recommendations';
import { parseGenres } from '../../../utils/genres';
import { bookOfTheDay, booksOfTheDay, genresOf, mergeGenres, suggestionsFor } from './homeBooks';

const books = (...uuids: (string | number)[]) =>
  uuids.map((uuid) => ({ uuid: String(uuid), title: `Livre ${uuid}` }) as Book);
const uuidsOf = (list: { uuid?: string; book_uuid?: string }[]) =>
  list.map(({ uuid, book_uuid: book }) => book ?? uuid).join(' ');

test('five popular books are shown, others each day', () => {
  const twenty = books(...Array.from({ length: 20 }, (_, index) => index));
  expect(uuidsOf(booksOfTheDay(twenty, new Date(2026, 11, 17)))).toBe('1 2 3 4 5');
  expect(booksOfTheDay(books(1, 2), new Date())).toHaveLength(2);
});

test.each([
  [['Roman', ''], ['Roman']],
  ['["Roman"]', ['Roman']],
  ['{"genre":1}', []],
  ['pas de liste', []],
  [null, []],
])('preferred genres in %j: %j', (value, genres) => expect(parseGenres(value)).toEqual(genres));

test('chosen genres come before those read most, each once', () => {
  const top = ['Roman', 'Art', 'Droit', 'Voyage', 'Santé'].map((genre) => ({ genre }));
  expect(genresOf({ preferred_genres: '["Art"]', top_genres: top })).toEqual([
    'Art',
    'Roman',
    'Droit',
    'Voyage',
  ]);
});

test('recommendations are filled up with books of the genres, none twice', () => {
  const picks = mergeGenres([
    { genre: 'Roman', books: books('a', 'b') },
    { genre: 'Art', books: books('b', 'c') },
  ]);
  const recommended = [{ book_uuid: 'a', title: 'A', reason: 'Bien' }] as Recommendation[];
  const shown = suggestionsFor(recommended, picks, null);
  expect(uuidsOf(shown)).toBe('a b c');
  expect(uuidsOf(suggestionsFor([], picks, { book_uuid: 'b', title: 'B' }))).toBe('a c');
  expect(shown.map(({ reason }) => reason)).toEqual([
    'Bien',
    'Parce que vous aimez le Roman',
    'Parce que vous aimez le Art',
  ]);
});

test('the book of the day is the first recommended one, else the most popular', () => {
  const recommended = [{ book_uuid: 'a', reason: 'Bien' }] as Recommendation[];
  expect(bookOfTheDay(recommended, books('b'))).toMatchObject({ book_uuid: 'a', reason: 'Bien' });
  expect(bookOfTheDay([], books('b', 'c'))).toMatchObject({ book_uuid: 'b', title: 'Livre b' });
  expect(bookOfTheDay([], [])).toBeNull();
});
