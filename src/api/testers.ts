import { api } from './client/api';
import { path, withQuery } from './client/path';

export interface TesterSummary {
  id?: number;
  uuid?: string;
  name: string;
  email?: string | null;
  avatar_url?: string | null;
  role?: string | null;
  last_login_at?: string | null;
  totalActions?: number | null;
}

export interface TesterEvent {
  type?: string | null;
  label?: string | null;
  timestamp?: string | null;
  timestampFormatted?: string | null;
  meta?: Record<string, unknown> | null;
}

export interface TesterTimelineReport {
  user?: TesterSummary & {
    phone?: string | null;
    created_at?: string | null;
    created_at_formatted?: string | null;
    last_login_at_formatted?: string | null;
  };
  events?: TesterEvent[];
  summary?: Record<string, number>;
  totalEvents?: number;
}

export const testers = {
  list: (query: { limit: number; offset: number; search: string }) =>
    api.list<TesterSummary, { total: number }>(withQuery('/api/admin/testers', query)),
  timeline: (id: number) =>
    api.get<TesterTimelineReport>(path`/api/admin/testers/${id}/timeline`, {
      asWritten: ['meta', 'summary'],
    }),
};
