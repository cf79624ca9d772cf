/*
 * Checks the spellings close to the ages where their text changes, often one millisecond before a
 * step and at the step itself. Both times are passed in, so the results don't depend on when the
 * tests run.
 */
import { DAY, HOUR, MINUTE } from './durations';
import { timeAgo } from './timeAgo';

// Already 6 March in Madagascar.
const moment = Date.parse('2025-03-05T22:00:00Z');

// The moment is 01:00 on 6 March in Madagascar, three hours ahead of UTC, hence the 6th in the
// dates and "01:00" for `device`. Units are rounded down: 47 hours give "1 j", and 365 days give
// 52 weeks. A negative age is a moment in the future.
test.each([
  ['usual', -10 * MINUTE, "à l'instant"],
  ['usual', MINUTE - 1, "à l'instant"],
  ['usual', MINUTE, 'il y a 1 min'],
  ['usual', HOUR - 1, 'il y a 59 min'],
  ['usual', HOUR, 'il y a 1 h'],
  ['usual', DAY - MINUTE, 'il y a 23 h'],
  ['usual', DAY, 'il y a 1 j'],
  ['usual', 7 * DAY - HOUR, 'il y a 6 j'],
  ['usual', 7 * DAY, 'jeu. 6 mars 2025'],
  ['goal', DAY - 1, 'il y a 23h'],
  ['goal', DAY, 'hier'],
  ['goal', 2 * DAY, 'il y a 2j'],
  ['goal', 7 * DAY, '6 mars'],
  ['wish', MINUTE / 2, "À l'instant"],
  ['wish', DAY - MINUTE, 'il y a 23 h'],
  ['wish', 29 * DAY, 'il y a 29 j'],
  ['wish', 30 * DAY, '06/03/2025'],
  ['review', 25 * HOUR, 'il y a 1 j'],
  ['review', 7 * DAY, '6 mars'],
  ['comment', HOUR, 'Il y a 1 h'],
  ['comment', 6 * DAY, 'Il y a 6 j'],
  ['comment', 7 * DAY, 'Il y a 1 sem'],
  ['comment', 30 * DAY - HOUR, 'Il y a 4 sem'],
  ['comment', 30 * DAY, '6 mars 2025'],
  ['conversation', 61 * MINUTE, 'Il y a 1h'],
  ['conversation', 400 * DAY, 'Il y a 400j'],
  ['preparation', HOUR - 1, "à l'instant"],
  ['preparation', DAY - 1, 'il y a 23 h'],
  ['preparation', 47 * HOUR, 'il y a 1 j'],
  ['salon', HOUR - 1, '59min'],
  ['salon', DAY - 1, '23h'],
  ['salon', DAY, '1j'],
  ['device', HOUR - 1, 'il y a 59 min'],
  ['device', DAY - 1, 'il y a 23 h'],
  ['device', 6 * DAY, 'il y a 6 j'],
  ['device', 7 * DAY, '06 mars 2025, 01:00'],
  ['notification', HOUR - 1, 'Il y a 59 min'],
  ['notification', DAY - 1, 'Il y a 23h'],
  ['notification', 6 * DAY, 'Il y a 6j'],
  ['notification', 365 * DAY, 'Il y a 52sem'],
] as const)('%s, %d ms later: %s', (spelling, later, text) => {
  expect(timeAgo(moment, moment + later, spelling)).toBe(text);
});

// Missing and unreadable dates give an empty text instead of an error.
test.each([null, undefined, '', 'bientôt'])('%p gives no text', (nothing) => {
  expect(timeAgo(nothing, moment)).toBe('');
});
