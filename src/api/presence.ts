import { api } from './client/api';

export const presence = {
  /** Which of these members are online. */
  query: (uuids: string[]) => api.post<{ online: string[] }>('/api/presence/query', { uuids }),
};
