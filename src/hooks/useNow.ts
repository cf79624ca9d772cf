import { useEffect, useState } from 'react';

import { useForeground } from './useForeground';

const MINUTE = 60000;

/**
 * The time as it goes on: each minute, or as often as `every` says, and at once when the member returns
 * to the app. It stands still while `every` is null.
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
