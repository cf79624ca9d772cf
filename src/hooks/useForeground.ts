import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** Back from the background: on iPhones, the system's own questions make the app inactive for a moment. */
export function useForeground(onReturn: () => void, enabled = true): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    if (!enabled) return;
    let isAway = AppState.currentState === 'background';
    const listener = AppState.addEventListener('change', (state) => {
      if (state === 'active' && isAway) tell();
      if (state !== 'inactive') isAway = state === 'background';
    });
    return () => listener.remove();
  }, [enabled]);
}
