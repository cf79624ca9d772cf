import type { ReviewComment } from '../../../api/reviews';
import { threadRows } from './threadRows';

/** "4<1" is comment 4, an answer to 1; its number is also its minute. */
const list = (...lines: string[]) =>
  lines.map((line): ReviewComment => {
    const [id, parent] = line.split('<').map(Number) as [number, number?];
    const created_at = new Date(Math.floor(id) * 60_000).toISOString();
    return { id, uuid: `c${id}`, parent_comment_id: parent, author_name: '', body: '', created_at };
  });

const drawn = (comments: ReviewComment[], ...open: string[]) =>
  threadRows(comments, new Set(open)).map((row) =>
    row.comment ? '-'.repeat(row.depth) + row.comment.id : row.isOpen ? 'fold' : `+${row.hidden}`,
  );

test.each<[string, string[], string[], string[]]>([
  ['two answers show', ['1', '3<1', '2<1'], [], ['1', '-2', '-3']],
  ['of three, the two oldest', ['1', '4<1', '3<1', '2<1'], [], ['1', '-2', '-3', '+1']],
  ['an opened thread', ['1', '4<1', '3<1', '2<1'], ['c1'], ['1', '-2', '-3', '-4', 'fold']],
  [
    'only questions fold',
    ['1', '2<1', '3<2', '4<2', '5<2', '6<5'],
    [],
    ['1', '-2', '--3', '--4', '--5', '---6'],
  ],
  ['an answer without its question, among the others', ['1', '3', '2<9'], [], ['1', '2', '3']],
  ['one moment keeps the order of the service', ['5.2', '5.1', '4'], [], ['4', '5.2', '5.1']],
  ['no comments', [], ['c1'], []],
])('%s', (_, comments, open, rows) => {
  expect(drawn(list(...comments), ...open)).toEqual(rows);
});
