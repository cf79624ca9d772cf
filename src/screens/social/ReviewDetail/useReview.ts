import { useQueryClient } from '@tanstack/react-query';

import { NetworkError } from '../../../api/client/errors';
import { reviews, type Review } from '../../../api/reviews';
import { useRecord } from '../../../hooks/useRecord';

export function useReview(uuid: string) {
  const cache = useQueryClient();
  const queryKey = ['review', uuid];
  const record = useRecord(queryKey, () => reviews.get(uuid), {
    shows: [`reviews ${uuid}`],
    freshFor: 0,
    mayBeDeleted: true,
    refusal: 'Revue introuvable.',
  });

  /** Shows a change that the service has accepted. An answer that was requested earlier must not undo it. */
  const keep = (apply: (review: Review) => Review) => {
    record.change(apply);
    if (cache.isFetching({ queryKey, exact: true }) > 0) record.retry();
  };
  return { ...record, uuid, keep };
}

export type ReviewRecord = ReturnType<typeof useReview>;

/** The error's own message, or `otherwise`; without a connection, `offline`. */
export const messageOr =
  (otherwise: string, offline?: string) =>
  (error: unknown): string =>
    (offline && error instanceof NetworkError ? offline : (error as Error).message) || otherwise;
