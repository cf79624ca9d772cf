import { useEffect, useState } from 'react';

import { MINUTE } from '../utils/durations';
import { useForeground } from './useForeground';

/**
 * The current time, renewed every minute or every `every` milliseconds, and when the member returns to the
 * app. Null stops it.
 */
export function useNow(every: number | null = MINUTE): number {
  const [now, setNow] = useState(() => Date.now());
  useForeground(() => setNow(Date.now()));
  useEffect(() => {
    if (every === null) return;
    const timer = setInterval(() => setNow(Date.now()), every);
    return () => clearInterval(timer);
  }, [every]);
  return now;
}
