import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { books } from '../../../api/books';
import { outcomeOf } from '../../../api/client/attempt';
import type { IsbnSearch } from './IsbnRow';

type Answer = Awaited<ReturnType<typeof books.findByIsbn>>;

/** So that the field shows the scanned ISBN before its look-up starts. */
const AFTER_SCAN_MS = 100;

/**
 * Looks up an ISBN. Answers of earlier look-ups, and those that come after the page was closed, are
 * dropped.
 */
export function useIsbnLookUp() {
  const navigation = useNavigation();
  const [isSearching, setSearching] = useState(false);
  const latest = useRef(0);
  const overtake = () => {
    latest.current += 1;
    return latest.current;
  };
  useEffect(() => () => void overtake(), []);

  const stop = () => {
    overtake();
    setSearching(false);
  };
  return {
    stop,
    lookUp: async (isbn: string, onAnswer: (answer: Answer | Error) => void) => {
      const own = overtake();
      setSearching(true);
      // `findByIsbn` may throw before it returns a promise.
      const answer = await outcomeOf(Promise.resolve(isbn).then(books.findByIsbn));
      if (own !== latest.current) return;
      setSearching(false);
      onAnswer(answer);
    },
    /** For an `IsbnRow`. */
    rowFor: (
      text: string,
      setText: (text: string) => void,
      search: (isbn: string) => Promise<void>,
    ): IsbnSearch => ({
      text,
      change: (typed) => {
        if (isSearching) stop();
        setText(typed);
      },
      search: () => void search(text),
      scan: () => {
        const onScanned = (isbn: string) => {
          setText(isbn);
          setTimeout(() => void search(isbn), AFTER_SCAN_MS);
        };
        navigation.navigate('IsbnScan', { onScanned });
      },
      isSearching,
    }),
  };
}
