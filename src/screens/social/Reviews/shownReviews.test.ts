import type { Review } from '../../../api/reviews';
import { starsOf } from './ReviewCard';
import { shownReviews, type Order } from './shownReviews';

const ROWS: Review[] = [
  {
    uuid: 'a',
    title: 'Relu',
    created_at: '2026-01-02T00:00:00Z',
    likes_count: 2,
    ext_title: 'La MER',
  },
  {
    uuid: 'b',
    body: 'Face à la mer',
    created_at: '2026-01-03T00:00:00Z',
    rating: 4,
    likes_count: 2,
  },
  { uuid: 'c', author_name: 'Miora', created_at: '2026-01-01T00:00:00Z', comments_count: 1 },
  { uuid: 'd', book_title: "L'Été", book_author: 'Mercier', rating: 5, likes_count: 3 },
];

test.each<[string, Order, string]>([
  ['', 'recent', 'bacd'],
  ['', 'popular', 'dabc'],
  ['', 'rating', 'dbac'],
  ['', 'discussed', 'cabd'],
  [' Mer ', 'recent', 'ba'],
  ['miora', 'rating', 'c'],
  ['ete', 'recent', ''],
  ['l’été', 'recent', 'd'],
])('"%s" by "%s" shows %s', (search, order, uuids) => {
  expect(
    shownReviews(ROWS, search, order)
      .map(({ uuid }) => uuid)
      .join(''),
  ).toBe(uuids);
});

test.each([
  [4.6, '★★★★★'],
  [7, '★★★★★'],
  [2, '★★☆☆☆'],
  [0.4, ''],
  [null, ''],
])('a rating of %s reads "%s"', (rating, stars) => {
  expect(starsOf(rating)).toBe(stars);
});
