import { api } from './client/api';

export type Strategy = 'collaborative' | 'same_author' | 'cold_start';

export interface Recommendation {
  book_uuid: string;
  title: string;
  author?: string | null;
  genre?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  strategy?: Strategy | (string & {}) | null;
  reason?: string | null;
  score?: number | null;
  created_at?: string | null;
}

export const recommendations = {
  list: () => api.list<Recommendation>('/api/users/me/recommendations'),
  recompute: () => api.list<Recommendation>('/api/users/me/recommendations?refresh=1'),
};
