import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** In milliseconds. After more than a glance elsewhere, connections may have died without a word. */
export const MORE_THAN_A_GLANCE = 5000;

/**
 * Back from the background, after `away` milliseconds. On iPhones, the system's own questions make the app
 * inactive for a moment.
 */
export function useForeground(onReturn: (away: number) => void, enabled = true): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    if (!enabled) return;
    let leftAt = AppState.currentState === 'background' ? Date.now() : null;
    const listener = AppState.addEventListener('change', (state) => {
      if (state === 'background') leftAt = Date.now();
      if (state !== 'active' || leftAt === null) return;
      tell(Date.now() - leftAt);
      leftAt = null;
    });
    return () => listener.remove();
  }, [enabled]);
}
