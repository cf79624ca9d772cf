import { useEffect, useRef, useState } from 'react';

import { books } from '../../../api/books';
import { attempt } from '../../../api/client/attempt';

type Answer = Awaited<ReturnType<typeof books.findByIsbn>>;

/**
 * Looks up an ISBN. Answers of earlier look-ups, and those that come after the page was closed, are
 * dropped.
 */
export function useIsbnLookUp() {
  const [isSearching, setSearching] = useState(false);
  const latest = useRef(0);
  const overtake = () => {
    latest.current += 1;
    return latest.current;
  };
  useEffect(() => () => void overtake(), []);

  return {
    isSearching,
    /** `onAnswer` gets null when the request failed. */
    lookUp: async (isbn: string, onAnswer: (answer: Answer | null) => void) => {
      const own = overtake();
      setSearching(true);
      const answer = await attempt(() => books.findByIsbn(isbn));
      if (own !== latest.current) return;
      setSearching(false);
      onAnswer(answer);
    },
    /** Drops the answer that is on its way. */
    stop: () => {
      overtake();
      setSearching(false);
    },
  };
}
