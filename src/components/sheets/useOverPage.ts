import { useEffect, useEffectEvent } from 'react';

import { coverPage, standOverPage } from '../../hooks/overlayQueue';
import { holdBrowserBack } from '../../platform/input/browserBack';
import { takeUpKeyboardPlace } from '../../platform/input/keyboardPlace';

interface Standing {
  isOpen: boolean;
  /** Closed, but not yet gone. */
  isLeaving?: boolean;
  /** The browser's Back, which leaves the page alone meanwhile. A phone tells the Modal itself. */
  onBack: () => void;
}

/** What a Modal owes to the rest of the app. */
export function useOverPage({ isOpen, isLeaving = false, onBack }: Standing) {
  const goBack = useEffectEvent(onBack);
  const isThere = isOpen || isLeaving;

  useEffect(() => {
    if (!isThere) return;
    const leave = standOverPage();
    return () => {
      leave();
      takeUpKeyboardPlace();
    };
  }, [isThere]);
  useEffect(() => {
    if (!isOpen) return;
    const uncover = coverPage();
    const letBackGo = holdBrowserBack(() => goBack());
    return () => {
      uncover();
      letBackGo();
    };
  }, [isOpen]);
}
