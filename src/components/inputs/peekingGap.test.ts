import { peekingGap } from './peekingGap';

test.each([
  ['all of them fit', [60, 60], 300, 8],
  ['one is cut as it is', [100, 100, 100], 260, 8],
  ['the end falls between two', [100, 100, 100, 100], 320, 16],
  ['nothing is known yet', [], 0, 8],
])('%s', (_, widths, room, gap) => {
  expect(peekingGap(widths, room)).toBe(gap);
});
