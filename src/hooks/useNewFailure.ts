import { useEffect, useEffectEvent } from 'react';

/** Tells of a failed load once. */
export function useNewFailure(error: Error | null, tell: (error: Error) => void): void {
  const onFailure = useEffectEvent(tell);
  useEffect(() => {
    if (error) onFailure(error);
  }, [error]);
}
