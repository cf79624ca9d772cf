import type { Review } from '../../../api/reviews';
import { straightApostrophes } from '../../../utils/foldText';

export const ORDERS = {
  recent: {
    label: 'Récents',
    icon: 'clock',
    by: (review: Review) => Date.parse(review.created_at ?? ''),
  },
  popular: { label: 'Populaires', icon: 'heart', by: (review: Review) => review.likes_count },
  rating: { label: 'Mieux notées', icon: 'star', by: (review: Review) => review.rating },
  discussed: {
    label: 'Commentées',
    icon: 'message-circle',
    by: (review: Review) => review.comments_count,
  },
} as const;
export type Order = keyof typeof ORDERS;

export function shownReviews(rows: readonly Review[], search: string, order: Order): Review[] {
  const words = straightApostrophes(search).trim().toLowerCase();
  const value = (review: Review) => ORDERS[order].by(review) || 0;
  return rows
    .filter(({ title, body, author_name, book_title, ext_title }) =>
      [title, body, author_name, book_title, ext_title].some((text) =>
        straightApostrophes(text ?? '')
          .toLowerCase()
          .includes(words),
      ),
    )
    .sort((one, other) => value(other) - value(one));
}
