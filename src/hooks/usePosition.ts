import { useEffect, useState } from 'react';

import type { Position } from '../api/places';
import { devicePosition } from '../utils/devicePosition';

/**
 * Where the phone is: read once, from when `isWanted` first says so. A position that takes longer
 * than `patience` (in milliseconds) is let go: what the member reads by then must not move. Undefined
 * while it is looked for, null when there is none.
 */
export function usePosition(isWanted: boolean, patience?: number): Position | null | undefined {
  const [position, setPosition] = useState<Position | null>();
  const [isAsked, setAsked] = useState(false);
  if (isWanted && !isAsked) setAsked(true);

  useEffect(() => {
    if (!isAsked) return;
    let isAwaited = true;
    const settle = (found: Position | null) => {
      if (isAwaited) setPosition(found);
      isAwaited = false;
    };
    void devicePosition().then(settle);
    const timer = patience && setTimeout(() => settle(null), patience);
    return () => {
      isAwaited = false;
      if (timer) clearTimeout(timer);
    };
  }, [isAsked, patience]);
  return position;
}
