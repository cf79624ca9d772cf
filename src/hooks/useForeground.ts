import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

export function useForeground(onReturn: () => void, enabled = true): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    if (!enabled) return;
    const listener = AppState.addEventListener('change', (state) => {
      if (state === 'active') tell();
    });
    return () => listener.remove();
  }, [enabled]);
}
