import { api } from './client';

/** Something a friend did, with the sentence that tells it. */
export interface FeedItem {
  uuid: string;
  type: string;
  title: string;
  actor_uuid?: string | null;
  actor_name?: string | null;
  actor_avatar_url?: string | null;
  ref_type?: 'books' | 'reviews' | (string & {}) | null;
  ref_uuid?: string | null;
  book_cover_url?: string | null;
  created_at: string;
}

/** On how many days in a row the member has read. */
export interface Streak {
  current_streak_days?: number;
  longest_streak_days?: number;
  is_active?: boolean;
}

export const activity = {
  feed: (limit: number) => api.get<FeedItem[]>(`/api/users/me/feed?limit=${limit}`),
  streak: () => api.get<Streak>('/api/users/me/streak'),
};
