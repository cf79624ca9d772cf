import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { isPageCovered } from '../components/sheets/overlayQueue';

/**
 * For answers that take a while: tells whether the member is still where they asked. Whoever has gone
 * on to something else is not pulled away, and what they opened since is not closed. In a sheet,
 * `subject` is what the sheet is about: null while it is closed.
 *
 *     const isStillHere = useStillHere(book?.uuid ?? null);
 *     const answer = await send(…);
 *     if (answer && isStillHere()) onClose();
 */
export function useStillHere(subject?: string | null) {
  const navigation = useNavigation();
  const shown = useRef<string | null | undefined>(null);
  useEffect(() => {
    shown.current = subject;
    return () => {
      shown.current = null;
    };
  }, [subject]);
  return () =>
    navigation.isFocused() &&
    (subject === undefined ? !isPageCovered() : shown.current === subject);
}
