/*
 * Holds the queue of one title, read again when the title or the loading number changes, or on
 * request.
 */
import { useEffect, useEffectEvent } from 'react';

import { books } from '../../../../api/books';
import { useNewest } from '../../../../hooks/useNewest';
import { attempt } from '../../../../utils/attempt';
import type { QueueInfo } from '../BookDetail';
import { readQueue } from './queueDisplay';

/** The title's queue: read with each loading, and whenever the page asks for it. */
export function useQueue(bookUuid: string, loading: number) {
  const queue = useNewest<QueueInfo | null>(null);

  const fetchQueueInfo = async () => {
    if (!bookUuid) return;
    const accept = queue.ask();
    const answer = await attempt(() => books.queue(bookUuid));
    // A failed or empty answer is not accepted, so it does not blank a queue already shown.
    if (answer?.success && answer.data) accept(readQueue(answer.data));
  };
  // The effect event sees the current props, so the effect depends on just the two values listed.
  const onLoading = useEffectEvent(fetchQueueInfo);
  useEffect(() => void onLoading(), [bookUuid, loading]);

  return { queueInfo: queue.value, fetchQueueInfo };
}
