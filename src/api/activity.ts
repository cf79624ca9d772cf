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

/** How many books the member would like to read in a year. */
export interface ReadingGoal {
  year?: number;
  target_books?: number;
  books_read?: number;
  progress_pct?: number;
  on_track?: boolean;
  projected_total?: number;
}

export interface ActivityTrendPoint {
  date: string;
  total: number;
  label?: string;
}

export const activity = {
  feed: (limit: number) => api.get<FeedItem[]>(`/api/users/me/feed?limit=${limit}`),
  streak: () => api.get<Streak>('/api/users/me/streak'),
  goal: () => api.get<ReadingGoal>('/api/users/me/goal'),
  /** Day by day, today last. */
  trend: () => api.get<ActivityTrendPoint[]>('/api/users/me/activity-trend'),
};
