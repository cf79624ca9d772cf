import { useEffect, useEffectEvent } from 'react';

export function useNewFailure(error: Error | null, tell: (error: Error) => void): void {
  const onFailure = useEffectEvent(tell);
  useEffect(() => {
    if (error) onFailure(error);
  }, [error]);
}
