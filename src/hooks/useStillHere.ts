import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { isPageCovered } from './overlayQueue';

/**
 * For answers that take a while and open something: tells whether the member is still where they asked.
 * Whoever has gone on to something else is not pulled away. In a sheet, `subject` is what the sheet is
 * about: null while it is closed.
 *
 *     const isStillHere = useStillHere();
 *     const answer = await send(…);
 *     if (answer && isStillHere()) navigation.navigate(…);
 */
export function useStillHere(subject?: string | null) {
  const navigation = useNavigation();
  const isStillOpen = useStillOpen(subject);
  return () =>
    navigation.isFocused() && (subject === undefined ? !isPageCovered() : isStillOpen());
}

/**
 * For answers that close a sheet: tells whether it is still about the same `subject`, be it hidden with
 * its page by another one. What the member has opened since is not closed.
 *
 *     const isStillOpen = useStillOpen(book?.uuid ?? null);
 *     if (answer && isStillOpen()) onClose();
 */
export function useStillOpen(subject?: string | null) {
  const shown = useRef<string | null | undefined>(null);
  useEffect(() => {
    shown.current = subject;
    return () => {
      shown.current = null;
    };
  }, [subject]);
  return () => shown.current === subject;
}
