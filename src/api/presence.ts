import { api } from './client/api';

export const presence = {
  query: (uuids: string[]) => api.post<{ online: string[] }>('/api/presence/query', { uuids }),
};
