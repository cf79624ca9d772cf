import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Runs at the first display and each time the member comes back to the screen. */
export function useOnFocus(refresh: () => void) {
  const isFocused = useIsFocused();
  const onFocus = useEffectEvent(refresh);
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);
}
