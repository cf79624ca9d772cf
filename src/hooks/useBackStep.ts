import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { holdBrowserBack } from '../platform/input/browserBack';
import { onHardwareBack } from '../platform/input/hardwareBack';
import { useIsInFront } from './useIsInFront';

/** For steps within one page: Back returns to the previous step instead of leaving the page. */
export function useBackStep(onBack: () => void): void {
  const goBack = useEffectEvent(onBack);
  const isInFront = useIsInFront();
  useEffect(() => {
    // Back must close the page that lies over this one.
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

  // For the swipe back on iPhones. Other ways out, such as a tapped notification, still close the page.
  const navigation = useNavigation();
  usePreventRemove(true, ({ data: { action } }) => {
    if (action.type === 'POP') onBack();
    else navigation.dispatch(action);
  });
}
