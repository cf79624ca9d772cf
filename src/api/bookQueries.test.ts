import { scriptedFetch } from '../testing/scriptedFetch';
import { fetchBooks, type CatalogueCriteria } from './bookQueries';

const cases: [CatalogueCriteria, string][] = [
  [{}, ''],
  [{ search: 'le petit', genre: 'Roman' }, '&q=le+petit&genre=Roman'],
  [{ search: '   ', genre: 'Tous', condition: 'Tous états', language: 'Tous' }, '&q=+++'],
  [
    { condition: 'Usé', available: true, wishlistOnly: true, language: 'Français' },
    '&condition=Us%C3%A9&available=1&wishlist_only=true&language=Fran%C3%A7ais',
  ],
  [{ lat: 0, lng: 47.5 }, '&lat=0&lng=47.5'],
  [{ lat: 47.5 }, ''],
];

test.each(cases)('the catalogue is asked for %j', async (criteria, query) => {
  const sent = scriptedFetch(() => ({}));
  await fetchBooks(criteria);
  expect(sent[0]?.path).toBe(`/api/books?sort=recent&page=1&limit=20${query}`);
});

test('a busy service may say so in the answer alone', async () => {
  scriptedFetch(() => ({ body: { success: false, status: 429 } }));
  await expect(fetchBooks({})).rejects.toMatchObject({
    name: 'BusyError',
    status: 429,
  });
});
