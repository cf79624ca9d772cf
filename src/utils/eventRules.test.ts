import { allowsComments, isFree, isFull, isOver, soonText } from './eventRules';

/** 01:30 on 15 June in Madagascar, but still 14 June in UTC. */
const NOW = '2026-06-14T22:30:00Z';

test.each([
  ['2026-06-15', undefined, false, "Aujourd'hui"],
  ['2026-06-14', undefined, true, ''],
  ['2026-06-14', '2026-06-15', false, ''],
  ['2026-06-14T21:00:00Z', null, false, "Aujourd'hui"],
  ['2026-06-16', undefined, false, 'Demain'],
  ['2026-06-22', undefined, false, 'Dans 7j'],
  ['2026-06-23', undefined, false, ''],
])('an event of %s until %s is over: %s, and comes "%s"', (date, end, over, text) => {
  expect(isOver({ date, date_end: end }, NOW)).toBe(over);
  expect(soonText({ date }, NOW)).toBe(text);
});

test.each([
  [3, 3, null, true],
  [3, 4, 'waiting', true],
  [3, 3, 'confirmed', false],
  [3, 2, null, false],
  [0, 9, null, false],
  [null, 9, null, false],
])('of %s places %i taken, for one who is %s: full is %s', (max, count, mine, full) => {
  expect(isFull({ max_attendees: max, attendee_count: count, my_registration: mine })).toBe(full);
});

test.each([
  [undefined, true],
  [1, true],
  [0, false],
  [false, false],
] as const)('an event whose flags are %s is free and open to comments: %s', (flag, is) => {
  expect([isFree({ is_free: flag }), allowsComments({ allow_comments: flag })]).toEqual([is, is]);
});
