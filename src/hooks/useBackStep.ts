import { useEffect, useEffectEvent } from 'react';

import { holdBrowserBack } from '../platform/input/browserBack';
import { onHardwareBack } from '../platform/input/hardwareBack';
import { useIsInFront } from './useIsInFront';

/** For a view within a page: the phone's Back and the browser's lead to the view before it. */
export function useBackStep(onBack: () => void): void {
  const goBack = useEffectEvent(onBack);
  const isInFront = useIsInFront();
  useEffect(() => {
    // Back closes the page that has come over this one.
    if (!isInFront) return;
    const stopPhone = onHardwareBack(() => {
      goBack();
      return true;
    });
    const stopBrowser = holdBrowserBack(() => goBack());
    return () => {
      stopPhone();
      stopBrowser();
    };
  }, [isInFront]);
}
