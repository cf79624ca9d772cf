/*
 * Checks which milestone a rise in the count reaches, also when it jumps over several or gets its
 * counts as text.
 */
import { detectMilestone } from './readingMilestones';

test.each([
  [0, 1, 1],
  [undefined, 1, 1],
  [4, 5, 5],
  ['3', '5', 5],
  [4, 12, 5],
  [99, 150, 100],
  [100, 150, undefined],
  [5, 5, undefined],
  [10, 9, undefined],
  [5, undefined, undefined],
])('from %p to %p books: milestone %p', (before, now, milestone) => {
  expect(detectMilestone(before, now)?.milestone).toBe(milestone);
});

// 1 and 20 share an emoji, 50 and 100 another; 25 has its own.
test('higher milestones have a finer emoji', () => {
  const emoji = [1, 20, 25, 50, 100].map((books) => detectMilestone(books - 1, books)?.emoji);
  expect(new Set(emoji).size).toBe(3);
  expect(emoji[0]).toBe(emoji[1]);
  expect(emoji[3]).toBe(emoji[4]);
});
