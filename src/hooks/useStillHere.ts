import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { isPageCovered } from './overlayQueue';

/**
 * For slow answers that open something: do not pull members away from what they have opened meanwhile. In a
 * sheet, `subject` is the id of its record, null while it is closed.
 *
 *     const isStillHere = useStillHere();
 *     const answer = await send(…);
 *     if (answer && isStillHere()) navigation.navigate(…);
 */
export function useStillHere(subject?: string | null) {
  const navigation = useNavigation();
  const isStillOpen = useStillOpen(subject);
  return () => navigation.isFocused() && (subject === undefined ? !isPageCovered() : isStillOpen());
}

/**
 * For answers that close a sheet: it may show another `subject` by now, and must then stay open.
 *
 *     const isStillOpen = useStillOpen(book?.uuid ?? null);
 *     if (answer && isStillOpen()) onClose();
 */
export function useStillOpen(subject?: string | object | null) {
  const shown = useRef<typeof subject>(null);
  useEffect(() => {
    shown.current = subject;
    return () => {
      shown.current = null;
    };
  }, [subject]);
  return () => shown.current === subject;
}
