import { useEffect, useEffectEvent, useState } from 'react';
import { AppState } from 'react-native';

import { attempt } from '../api/client/attempt';
import { useForeground } from './useForeground';

export const growingPauses = (first: number, longest: number) => (failures: number) =>
  Math.min(first * 2 ** failures, longest);

/**
 * Calls `retry` again and again for as long as it `isNeeded`, but not in the background. Once the member returns
 * to the app, the pauses are short again.
 */
export function useRetries(
  isNeeded: boolean,
  retry: () => Promise<unknown>,
  pauseAfter: (failures: number) => number,
): void {
  const [failures, setFailures] = useState(0);
  if (!isNeeded && failures > 0) setFailures(0);
  const pause = useEffectEvent(() => pauseAfter(failures));
  const tryAgain = useEffectEvent(retry);
  useEffect(() => {
    if (!isNeeded) return;
    const timer = setTimeout(async () => {
      if (AppState.currentState !== 'background') await attempt(() => tryAgain());
      setFailures(failures + 1);
    }, pause());
    return () => clearTimeout(timer);
  }, [isNeeded, failures]);
  useForeground(() => setFailures(0), isNeeded);
}
