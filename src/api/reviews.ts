import { api } from './client';
import { withQuery } from './path';

/** A member's review of a book. */
export interface Review {
  uuid: string;
  title?: string | null;
  /** 0 to 5. */
  rating: number;
  body?: string | null;
  author_name?: string | null;
  comments_count?: number;
  likes_count?: number;
}

export const reviews = {
  ofBook: (book: string) => api.get<Review[]>(withQuery('/api/reviews', { book })),
};
