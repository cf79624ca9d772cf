import { api } from './client/api';

interface AssociationStats {
  members_count?: number;
  books_count?: number;
  exchanges_count?: number;
}

export const stats = {
  association: () => api.get<AssociationStats>('/api/users/stats'),
};
