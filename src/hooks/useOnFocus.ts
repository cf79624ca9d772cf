import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

export function useOnFocus(refresh: () => void) {
  const isFocused = useIsFocused();
  const onFocus = useEffectEvent(refresh);
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);
}
