import { addedAgo, editionOf } from './missTexts';

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

afterEach(() => jest.restoreAllMocks());

test.each([
  [-MINUTE, "À l'instant"],
  [MINUTE / 2, "À l'instant"],
  [59 * MINUTE, 'il y a 59 min'],
  [60 * MINUTE, 'il y a 1 h'],
  [1439 * MINUTE, 'il y a 23 h'],
  [DAY, 'il y a 1 j'],
  [29 * DAY, 'il y a 29 j'],
  [30 * DAY, '06/03/2025'],
])('%d ms later: %s', (age, text) => {
  // Already the 6th in Antananarivo.
  const added = '2025-03-05T22:00:00Z';
  jest.spyOn(Date, 'now').mockReturnValue(Date.parse(added) + age);
  expect(addedAgo(added)).toBe(text);
});

test.each([
  [{ published_date: '1877-04-01', publisher: 'Le Messager' }, '1877 · Le Messager'],
  [{ publishedDate: '1877' }, '1877'],
  [{ publisher: 'Le Messager' }, 'Le Messager'],
  [{}, ''],
])('%j: "%s"', (known, text) => {
  expect(editionOf({ id: 1, query: '', created_at: '', ...known })).toBe(text);
});
