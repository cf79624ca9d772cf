import { api } from './client';

export interface BorrowRequest {
  bookUuid: string;
  dueDays: number;
  /** One copy among several free ones. */
  copyUuid?: string;
}

/** Where a request or a reservation stands; some answers carry it at their top level. */
export interface QueuePlace {
  queuePosition?: number | null;
  estimatedDate?: string | null;
}

export const borrows = {
  /** Waits on the phone when there is no connection. */
  request: (request: BorrowRequest) =>
    api.postOffline<QueuePlace, QueuePlace>('/api/borrows', request),
  reserve: (bookUuid: string) => api.post('/api/reservations', { bookUuid }, { retries: 0 }),
};
