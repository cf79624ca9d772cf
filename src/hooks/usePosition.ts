import { useEffect, useState } from 'react';

import type { Position } from '../api/places';
import { devicePosition } from '../utils/devicePosition';
import { useForeground } from './useForeground';

/**
 * The phone's position, read once, as soon as `isWanted` is true. Undefined while searching, null if there is
 * none. After `patience` milliseconds it gives up, so that a list does not change while the member reads it.
 * Without a position, it searches again when the member returns to the app: they may have changed the phone's settings.
 */
export function usePosition(isWanted: boolean, patience?: number): Position | null | undefined {
  const [position, setPosition] = useState<Position | null>();
  const [isAsked, setAsked] = useState(false);
  if (isWanted && !isAsked) setAsked(true);
  const [returns, setReturns] = useState(0);
  useForeground(() => setReturns(returns + 1), position === null);

  useEffect(() => {
    if (!isAsked) return;
    let isAwaited = true;
    const settle = (found: Position | null) => {
      if (isAwaited) setPosition(found);
      isAwaited = false;
    };
    void devicePosition(returns > 0).then(settle);
    const timer = patience && setTimeout(() => settle(null), patience);
    return () => {
      isAwaited = false;
      if (timer) clearTimeout(timer);
    };
  }, [isAsked, patience, returns]);
  return position;
}
