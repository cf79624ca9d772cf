import { useEffect, useEffectEvent } from 'react';

/** Of reloads that the app has tried by itself: a banner above the page tells of these. */
export const quietFailures = new WeakSet<object>();

/** Tells of a failed load once, and not again each time that the app tries to make up for it. */
export function useNewFailure(error: Error | null, tell: (error: Error) => void): void {
  const onFailure = useEffectEvent(tell);
  useEffect(() => {
    if (error && !quietFailures.has(error)) onFailure(error);
  }, [error]);
}
