import type { CommentReaction } from '../../../api/reviews';
import { withReaction } from './reactions';

const entry = (emoji: string, count: number, userReacted = false): CommentReaction => ({
  emoji,
  count,
  userReacted,
});

test.each<[string, CommentReaction[], string | false, CommentReaction[]]>([
  [
    'another kind replaces the own one',
    [entry('heart', 3, true), entry('thumbsup', 1)],
    'thumbsup',
    [entry('heart', 2), entry('thumbsup', 2, true)],
  ],
  [
    'a first reaction stands last',
    [entry('smile', 4)],
    'heart',
    [entry('smile', 4), entry('heart', 1, true)],
  ],
  [
    'the last one of its kind goes',
    [entry('heart', 1, true), entry('wow', 2)],
    false,
    [entry('wow', 2)],
  ],
  ['what is so already stays', [entry('heart', 3, true)], 'heart', [entry('heart', 3, true)]],
])('%s', (_, before, choice, after) => {
  expect(withReaction(before, choice)).toEqual(after);
});
