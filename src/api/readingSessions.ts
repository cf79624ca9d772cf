import { api } from './client/api';

export interface ReadingSession {
  duration_ms: number;
  started_at: string;
  ended_at: string;
  pages?: number;
}

export interface ServiceWeek {
  week_start?: string;
  total_ms?: number;
  sessions_count?: number;
}

export interface ReadingHeatmapDay {
  date: string;
  pages?: number | null;
  duration_ms?: number | null;
}

export const READING_SESSION = '/api/users/me/reading-session';

export const readingSessions = {
  /** Sent again until the service answers: it counts each session once. */
  add: (session: ReadingSession) =>
    api.postOffline(READING_SESSION, session, {
      title: 'Session de lecture',
      isTimeless: true,
      touches: ['reading'],
    }),
  week: () => api.get<ServiceWeek>('/api/users/me/reading-sessions/week'),
  heatmap: () => api.get<{ days?: ReadingHeatmapDay[] }>('/api/users/me/reading-sessions/heatmap'),
};
