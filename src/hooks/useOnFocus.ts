import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Runs when the page opens and each time the member comes back to it. */
export function useOnFocus(refresh: () => void) {
  const isFocused = useIsFocused();
  const onFocus = useEffectEvent(refresh);
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);
}
