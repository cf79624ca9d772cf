import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

const listeners = new Set<() => void>();
let system: { remove: () => void } | undefined;
let isReduced = false;

function take(value: boolean) {
  isReduced = value;
  for (const tell of listeners) tell();
}

/**
 * All components share one subscription: react-native-web confuses listeners with the same source code, and
 * removes the wrong one.
 */
function follow(listener: () => void): () => void {
  listeners.add(listener);
  if (listeners.size === 1) {
    AccessibilityInfo.isReduceMotionEnabled().then(take, () => undefined);
    try {
      system = AccessibilityInfo.addEventListener('reduceMotionChanged', take);
    } catch {
      // The value then does not follow later changes.
    }
  }
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    system?.remove();
    system = undefined;
    isReduced = false;
  };
}

/**
 * Whether the member wants less movement. Components know it from their first drawing on: a window in a browser
 * that loses its animation while it opens would never take the keyboard's focus.
 */
export const useReduceMotion = () => useSyncExternalStore(follow, () => isReduced);
