import { useEffect, useState } from 'react';

import { reviews, type Review } from '../../../../api/reviews';
import { attempt } from '../../../../utils/attempt';

/** A title's reviews, asked for anew at each value of `refreshNonce`. The former ones stay meanwhile. */
export function useBookReviews(bookUuid: string, refreshNonce: number) {
  const [list, setList] = useState<Review[]>([]);
  const [isLoading, setLoading] = useState(true);

  useEffect(() => {
    let isLatest = true;
    const load = async () => {
      const answer = await attempt(() => reviews.ofBook(bookUuid));
      if (!isLatest) return;
      if (answer?.success) setList(answer.data ?? []);
      setLoading(false);
    };
    void load();
    return () => {
      isLatest = false;
    };
  }, [bookUuid, refreshNonce]);

  return { list, isLoading };
}
