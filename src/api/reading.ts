import { api } from './client/api';
import { changing } from './client/changing';
import { path } from './client/path';

/** Something a friend did, told in `title`. */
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
  /** `title` in parts, for lists that show the friend's name apart. */
  user_name?: string | null;
  label?: string | null;
  description?: string | null;
  icon?: string | null;
}

export interface Streak {
  current_streak_days?: number;
  longest_streak_days?: number;
  is_active?: boolean;
}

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

/** What the member did within a week. */
interface ActivitySummary {
  booksBorrowed?: number;
  reviewsPublished?: number;
  badgesUnlocked?: number;
}

/** How the member's counters changed within a month. */
interface StatsDelta {
  books?: number;
  borrows?: number;
  reviews?: number;
}

export interface MonthlyCount {
  /** 1 to 12. */
  month: number;
  count: number;
}

export interface YearRecap {
  year?: number;
  total_books?: number;
  top_genres?: { genre: string; count: number }[] | null;
  top_author?: { name: string; count: number } | null;
  most_active_month?: MonthlyCount | null;
  monthly_counts?: MonthlyCount[] | null;
  longest_streak?: number;
  badges_unlocked?: { name: string }[] | null;
  total_xp_earned?: number;
  avg_rating_given?: number | null;
  first_book?: { title: string; author?: string | null } | null;
  last_book?: { title: string } | null;
  goal_progress?: ReadingGoal | null;
}

export const reading = {
  feed: (limit: number) => api.list<FeedItem>(`/api/users/me/feed?limit=${limit}`),
  streak: () => api.get<Streak>('/api/users/me/streak'),
  goal: () => api.get<ReadingGoal>('/api/users/me/goal'),
  saveGoal: (target_books: number, year: number) =>
    changing('reading').set<ReadingGoal>('/api/users/me/goal', { target_books, year }),
  /** Day by day, today last. */
  trend: () => api.list<ActivityTrendPoint>('/api/users/me/activity-trend'),
  summary: () => api.get<ActivitySummary>('/api/users/me/activity-summary'),
  statsDelta: () => api.get<StatsDelta>('/api/users/me/stats-delta'),
  recap: (year: number) => api.get<YearRecap>(path`/api/users/me/recap/${year}`),
};
