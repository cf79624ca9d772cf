import { api } from './client/api';
import { withQuery } from './client/path';
import type { Position } from './places';

export interface FriendReadingNow {
  user_uuid: string;
  user_name: string;
  user_avatar?: string | null;
  book_uuid?: string | null;
  book_title: string;
  book_author?: string | null;
  book_cover?: string | null;
  book_cover_external?: string | null;
  borrow_due_date?: string | null;
}

export interface MutualRead {
  friend_user_uuid: string;
  friend_user_name: string;
  book_uuid: string;
  book_title: string;
}

/** The week's suggested reading partner, with a book that they have read. */
export interface ReadingBuddy {
  user_uuid: string;
  user_name?: string | null;
  user_avatar?: string | null;
  suggestion?: {
    uuid: string;
    title: string;
    cover_url?: string | null;
    cover_external?: string | null;
  } | null;
}

export interface WishlistIntersection {
  book_uuid: string;
  book_title: string;
  book_author?: string | null;
  book_cover?: string | null;
  book_cover_external?: string | null;
  friends?: { uuid: string; name: string; avatar?: string | null }[];
  friend_count: number;
}

export interface HomeNearbyBook {
  uuid: string;
  title: string;
  author?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  owner_name?: string | null;
  owner_avatar?: string | null;
  distance_km?: number | null;
}

export const home = {
  readingNow: () => api.list<FriendReadingNow>('/api/social/friends-reading-now'),
  readingTogether: () => api.list<MutualRead>('/api/social/active-with-friends'),
  buddy: () => api.get<ReadingBuddy | null>('/api/social/reading-buddy'),
  sharedWishes: (min: number) =>
    api.list<WishlistIntersection>(withQuery('/api/social/wishlist-intersections', { min })),
  nearbyBooks: ({ lat, lng }: Position, radiusKm: number, limit: number) =>
    api.list<HomeNearbyBook>(
      withQuery('/api/social/nearby-books', { lat, lng, radius: radiusKm, limit }),
    ),
};
