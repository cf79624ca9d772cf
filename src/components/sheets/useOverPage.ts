import { useEffect, useEffectEvent } from 'react';

import { markPageCovered, holdDialogs } from '../../hooks/overlayQueue';
import { holdBrowserBack } from '../../platform/input/browserBack';
import { restoreFocus } from '../../platform/input/restoreFocus';

interface Options {
  isOpen: boolean;
  isLeaving?: boolean;
  /** For the browser's Back button; a phone's goes to the Modal itself. */
  onBack: () => void;
}

/**
 * Every Modal needs this: greetings wait while it is open, the browser's Back closes it, and the
 * keyboard's focus then returns to the page.
 */
export function useOverPage({ isOpen, isLeaving = false, onBack }: Options) {
  const goBack = useEffectEvent(onBack);
  const isThere = isOpen || isLeaving;

  useEffect(() => {
    if (!isThere) return;
    const leave = holdDialogs();
    return () => {
      leave();
      restoreFocus();
    };
  }, [isThere]);
  useEffect(() => {
    if (!isOpen) return;
    const uncover = markPageCovered();
    const letBackGo = holdBrowserBack(() => goBack());
    return () => {
      uncover();
      letBackGo();
    };
  }, [isOpen]);
}
