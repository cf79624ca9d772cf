import type { User } from '../../../api/auth';
import { badgeProgress, streakStep } from './badgeProgress';

const facts = {
  user: { total_borrows: 3, review_count: 7 } as User,
  goal: { books_read: 30 },
};

test.each([
  ['reader_10', { text: '3/10 emprunts', percent: 30 }],
  ['reviewer_5', { text: '7/5 revues', percent: 100 }],
  ['reader_of_year_100', { text: '30/100 livres lus (année)', percent: 30 }],
  // Nothing is known of the streak yet.
  ['streak_7', { text: '0/7 jours', percent: 0 }],
  ['relay_helper_10', null],
  ['constructor', null],
])('on the way to %s', (key, progress) => {
  expect(badgeProgress(key, facts)).toEqual(progress);
});

test.each([
  [0, 2, '0/7 jours · prochain palier'],
  [7, 2, '7/30 jours · prochain palier'],
  [29, 96, '29/30 jours · prochain palier'],
  [99, 99, '99/100 jours · prochain palier'],
  [100, 100, expect.stringContaining('Palier légendaire atteint (100 jours) !')],
])('a run of %p days', (run, percent, text) => {
  expect(streakStep(run)).toEqual({ percent, text });
});
