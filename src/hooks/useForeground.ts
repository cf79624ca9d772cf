import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

/** After a longer time in the background, connections may be dead without an error. */
export const MORE_THAN_A_GLANCE_MS = 5000;

/**
 * Calls `onReturn` when the app comes back from the background, where it was for `away` milliseconds. The state
 * "inactive" does not count: iPhones report it whenever the system asks a question.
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
