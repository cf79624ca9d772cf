import type { Subject } from '../store';
import { comments } from './comments';
import { reviewRoutes } from './reviewRoutes';
import { seedComments, seedCommunityReviews } from './seedCommunity';
import { seedReviews } from './seedReviews';

/** A member's review. A book that is not in the catalogue is described by the `ext_` fields. */
export interface StoredReview {
  uuid: string;
  memberId: number;
  bookUuid: string | null;
  title: string;
  body: string | null;
  rating: number | null;
  ext_title?: string | null;
  ext_author?: string | null;
  ext_genre?: string | null;
  ext_cover_url?: string | null;
  created_at: string;
  likedBy: number[];
}

export interface StoredComment {
  id: number;
  uuid: string;
  reviewUuid: string;
  parentId: number | null;
  memberId: number;
  body: string;
  created_at: string;
  /** A member's reaction by account id: each has one at most. */
  reactions: Map<number, string>;
}

interface ReviewTables {
  reviews: StoredReview[];
  comments: StoredComment[];
}

export const reviews: Subject<ReviewTables> = {
  seed: ({ copies, loans, titles }) => ({
    reviews: [...seedReviews(titles, copies, loans), ...seedCommunityReviews()],
    comments: seedComments(),
  }),
  routes: [
    ['/api/reviews', reviewRoutes],
    ['/api/reviews', comments],
  ],
};
