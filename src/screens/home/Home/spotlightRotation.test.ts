import {
  getSpotlightSlot,
  MALAGASY_AUTHOR_NAMES,
  pickMalagasyAuthor,
  pickMalagasyAuthorExcluding,
} from './spotlightRotation';

const on = (day: string) => new Date(`${day}T23:30:00`);
const dayOf = (date: Date) => date.toLocaleDateString('sv');

test.each([
  ['2024-01-01', 0, '2024-01-01', '2024-01-03'],
  ['2024-01-02', 0, '2024-01-01', '2024-01-03'],
  ['2024-01-03', 1, '2024-01-03', '2024-01-05'],
  ['2024-01-07', 2, '2024-01-05', '2024-01-08'],
  ['2023-12-31', -1, '2023-12-29', '2024-01-01'],
  ['2025-06-18', 229, '2025-06-18', '2025-06-20'],
])('%s lies in slot %d, from %s to %s', (day, index, start, next) => {
  const slot = getSpotlightSlot(on(day));
  expect([slot.index, dayOf(slot.start), dayOf(slot.next)]).toEqual([index, start, next]);
});

test.each([
  ['2024-01-01', 0],
  ['2024-01-03', 7],
  // The same draw as the time before: moved.
  ['2024-01-05', 0],
  ['2024-02-28', 1],
  ['2024-03-01', 6],
  ['2024-03-04', 6],
  ['2023-12-31', 2],
  ['2025-06-18', 1],
])('on %s it is the turn of number %d', (day, place) => {
  expect(pickMalagasyAuthor(on(day)).name).toBe(MALAGASY_AUTHOR_NAMES[place]);
});

test('another writer is one of those not yet seen, and the first once all were', () => {
  const [first, ...others] = MALAGASY_AUTHOR_NAMES;
  expect(pickMalagasyAuthorExcluding(others.map((name) => name.toUpperCase()))).toBe(first);
  expect(pickMalagasyAuthorExcluding([first, ...others.slice(1)])).toBe(others[0]);
  expect(pickMalagasyAuthorExcluding(MALAGASY_AUTHOR_NAMES)).toBe(first);
});
