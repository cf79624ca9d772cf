import { useEffect, useState } from 'react';

import type { Position } from '../api/places';
import { devicePosition } from '../utils/devicePosition';

/**
 * Where the phone is: read once, from when `isWanted` first says so. A position that takes longer
 * than `patience` (in milliseconds) is let go: what the member reads by then must not move.
 */
export function usePosition(isWanted: boolean, patience?: number): Position | null {
  const [position, setPosition] = useState<Position | null>(null);
  const [isAsked, setAsked] = useState(false);
  if (isWanted && !isAsked) setAsked(true);

  useEffect(() => {
    if (!isAsked) return;
    let isAwaited = true;
    const letGo = () => {
      isAwaited = false;
    };
    void devicePosition().then((found) => {
      if (isAwaited) setPosition(found);
    });
    const timer = patience && setTimeout(letGo, patience);
    return () => {
      letGo();
      if (timer) clearTimeout(timer);
    };
  }, [isAsked, patience]);
  return position;
}
