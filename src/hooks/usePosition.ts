import { useEffect, useState } from 'react';

import type { Position } from '../api/places';
import { devicePosition } from '../utils/devicePosition';

/** Where the phone is: read once, from when `isWanted` first says so. */
export function usePosition(isWanted: boolean): Position | null {
  const [position, setPosition] = useState<Position | null>(null);
  const [isAsked, setAsked] = useState(false);
  if (isWanted && !isAsked) setAsked(true);

  useEffect(() => {
    if (!isAsked) return;
    let isOpen = true;
    void devicePosition().then((found) => {
      if (isOpen) setPosition(found);
    });
    return () => {
      isOpen = false;
    };
  }, [isAsked]);
  return position;
}
