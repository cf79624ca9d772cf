import { useEffect, useEffectEvent, useRef } from 'react';

import { useIsInFront } from './useIsInFront';

/** Runs when the member comes back to the page, but not when it opens. */
export function useReturn(onReturn: () => void): void {
  const isInFront = useIsInFront();
  const hasLeft = useRef(false);
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    if (isInFront && hasLeft.current) tell();
    hasLeft.current = !isInFront;
  }, [isInFront]);
}
