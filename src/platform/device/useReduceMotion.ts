import { useEffect, useState } from 'react';
import { AccessibilityInfo } from 'react-native';

type Listener = (reduced: boolean) => void;

const listeners = new Set<Listener>();
let system: { remove: () => void } | undefined;

/**
 * One subscription serves every component: the browser's version tells subscriptions apart by the
 * text of their function, and would end the wrong one.
 */
function follow(listener: Listener): () => void {
  listeners.add(listener);
  try {
    system ??= AccessibilityInfo.addEventListener('reduceMotionChanged', (reduced) => {
      for (const tell of listeners) tell(reduced);
    });
  } catch {
    // The value then keeps the system's first answer.
  }
  return () => {
    listeners.delete(listener);
    if (listeners.size > 0) return;
    system?.remove();
    system = undefined;
  };
}

/** Whether the member asked the system for less movement: false until the system has answered. */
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
        // A "no" changes nothing: nearly every component asks, so none renders again for it.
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
