import { api } from './client/api';

interface ReadingSession {
  duration_ms: number;
  started_at: string;
  ended_at: string;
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

export const readingSessions = {
  add: (session: ReadingSession) =>
    api.postOffline('/api/users/me/reading-session', session, {
      title: 'Session de lecture',
      isTimeless: true,
      touches: ['reading'],
    }),
  week: () => api.get<ServiceWeek>('/api/users/me/reading-sessions/week'),
  heatmap: () => api.get<{ days?: ReadingHeatmapDay[] }>('/api/users/me/reading-sessions/heatmap'),
};
