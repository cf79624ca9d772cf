import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

type Listener = (reduced: boolean) => void;

const listeners = new Set<Listener>();
let system: { remove: () => void } | undefined;

/**
 * All components share one subscription: react-native-web mixes up several with the same code, and would
 * remove the wrong one.
 */
function follow(listener: Listener): () => void {
  listeners.add(listener);
  try {
    system ??= AccessibilityInfo.addEventListener('reduceMotionChanged', (reduced) => {
      for (const tell of listeners) tell(reduced);
    });
  } catch {
    // The value then does not follow later changes.
  }
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    system?.remove();
    system = undefined;
  };
}

export function useReduceMotion(): boolean {
  const [reduced, setReduced] = useState(false);

  useEffect(() => {
    let isAwaited = true;
    const unfollow = follow((value) => {
      isAwaited = false;
      setReduced(value);
    });
    AccessibilityInfo.isReduceMotionEnabled().then(
      (value) => {
        // Only set `true`: nearly every component uses this hook, and would draw again for nothing.
        if (isAwaited && value) setReduced(true);
      },
      () => {},
    );
    return () => {
      isAwaited = false;
      unfollow();
    };
  }, []);

  return reduced;
}
