import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { haptic } from '../../../utils/haptic';
import { isbnCharacters, looksLikeIsbn } from './looksLikeIsbn';

/** Time to see that the code was read. */
const BEFORE_CLOSING = 800;
const WITHOUT_OPENER = 100;

/** Hands one ISBN to the screen that asked for it, and closes the scanner. */
export function useIsbnScan() {
  const navigation = useAppNavigation();
  const { params } = useRoute<RouteProp<MainStackParams, 'IsbnScan'>>();
  const onScanned = params?.onScanned;
  const hasOpener = typeof onScanned === 'function';
  const [isAccepted, setAccepted] = useState(false);
  // A code in view is read many times before the page has drawn that it was.
  const accepted = useRef(false);

  useEffect(() => {
    if (hasOpener) return;
    console.warn('[IsbnScanScreen] Aucun callback onScanned fourni — retour automatique.');
    const timer = setTimeout(() => navigation.goBack(), WITHOUT_OPENER);
    return () => clearTimeout(timer);
  }, [hasOpener, navigation]);

  useEffect(() => {
    if (!isAccepted) return;
    const timer = setTimeout(() => navigation.goBack(), BEFORE_CLOSING);
    return () => clearTimeout(timer);
  }, [isAccepted, navigation]);

  /** Says whether the text is an ISBN. */
  const accept = (text: string): boolean => {
    if (!looksLikeIsbn(text)) {
      void haptic('warning');
      return false;
    }
    accepted.current = true;
    setAccepted(true);
    void haptic('success');
    if (hasOpener) onScanned(isbnCharacters(text));
    return true;
  };

  return {
    isAccepted,
    accept,
    handleBarcodeScanned: (text: string) => {
      if (!accepted.current && text.trim()) accept(text);
    },
  };
}
