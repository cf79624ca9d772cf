import { useEffect, useState } from 'react';
import { Animated, Platform } from 'react-native';

import { useReduceMotion } from '../platform/device/useReduceMotion';

/**
 * Fades something in and out: `progress` runs from 0 to 1 and back. Render it while `isShown`, which includes
 * the fading out.
 */
export function useReveal(isWanted: boolean, duration: number, delay = 0) {
  const reduceMotion = useReduceMotion();
  const [progress] = useState(() => new Animated.Value(0));
  const [isPresent, setPresent] = useState(isWanted);
  if (isWanted && !isPresent) setPresent(true);

  useEffect(() => {
    if (!isPresent) return;
    const movement = Animated.timing(progress, {
      toValue: isWanted ? 1 : 0,
      duration: reduceMotion ? 0 : duration,
      delay: reduceMotion ? 0 : delay,
      useNativeDriver: Platform.OS !== 'web',
    });
    movement.start(({ finished }) => {
      if (finished && !isWanted) setPresent(false);
    });
    return () => movement.stop();
  }, [progress, isWanted, isPresent, duration, delay, reduceMotion]);

  return { progress, isShown: isPresent };
}
