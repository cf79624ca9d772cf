import { useEffect, useRef, useState } from 'react';

import { books } from '../../../api/books';
import { attempt } from '../../../utils/attempt';

type Answer = Awaited<ReturnType<typeof books.findByIsbn>>;

/** Asks what is known of an ISBN. Only the latest look-up is answered, and only while the page is open. */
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
    /** Drops the answer still to come. */
    stop: () => {
      overtake();
      setSearching(false);
    },
  };
}
