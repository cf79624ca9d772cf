import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { isPageCovered } from './overlayQueue';

/**
 * For slow answers that open something: do not pull members away from what they have opened meanwhile. In a
 * sheet, `record` is the id of the record shown, null while the sheet is closed.
 *
 *     const isStillHere = useStillHere();
 *     const answer = await send(…);
 *     if (answer && isStillHere()) navigation.navigate(…);
 */
export function useStillHere(record?: string | null) {
  const navigation = useNavigation();
  const isStillOpen = useStillOpen(record);
  return () => navigation.isFocused() && (record === undefined ? !isPageCovered() : isStillOpen());
}

/**
 * For answers that close a sheet: it may show another `record` by now, and must then stay open.
 *
 *     const isStillOpen = useStillOpen(book?.uuid ?? null);
 *     if (answer && isStillOpen()) onClose();
 */
export function useStillOpen(record?: string | object | null) {
  const shown = useRef<typeof record>(null);
  useEffect(() => {
    shown.current = record;
    return () => {
      shown.current = null;
    };
  }, [record]);
  return () => shown.current === record;
}
