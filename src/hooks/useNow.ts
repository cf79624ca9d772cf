import { useEffect, useState } from 'react';

import { useForeground } from './useForeground';

const MINUTE = 60000;

/** The time as it goes on: each minute, and at once when the member returns to the app. */
export function useNow(): number {
  const [now, setNow] = useState(() => Date.now());
  useForeground(() => setNow(Date.now()));
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), MINUTE);
    return () => clearInterval(timer);
  }, []);
  return now;
}
