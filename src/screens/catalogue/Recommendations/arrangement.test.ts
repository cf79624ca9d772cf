import type { Recommendation } from '../../../api/recommendations';
import { arranged } from './arrangement';

const rows: Recommendation[] = [
  { book_uuid: 'a', title: '', author: 'Zola', score: 0.2, strategy: 'cold_start' },
  { book_uuid: 'b', title: '', author: 'Émile', created_at: '2026-01-02T00:00:00Z' },
  { book_uuid: 'c', title: '', score: 0.9, created_at: '2026-01-03T00:00:00Z' },
  { book_uuid: 'd', title: '', author: 'Fanon', strategy: 'cold_start', created_at: 'hier' },
];

test.each([
  ['all', 'score', 'cabd'],
  ['all', 'recent', 'cbad'],
  ['all', 'author', 'cbda'],
  ['cold_start', 'author', 'da'],
  ['same_author', 'score', ''],
] as const)('%s by %s', (filter, sort, order) => {
  expect(
    arranged(rows, filter, sort)
      .map((row) => row.book_uuid)
      .join(''),
  ).toBe(order);
});
