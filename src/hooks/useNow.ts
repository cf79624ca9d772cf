import { useEffect, useEffectEvent, useState } from 'react';

import { onClockCorrected, serviceTime } from '../api/client/clock';
import { MINUTE } from '../utils/durations';
import { useForeground } from './useForeground';

/**
 * The current time by the service's clock, renewed every minute or every `every` milliseconds, and when the
 * member returns to the app. Null stops it. `clock`: another one, for times that the phone has noted.
 */
export function useNow(every: number | null = MINUTE, clock: () => number = serviceTime): number {
  const [now, setNow] = useState(clock);
  const renew = useEffectEvent(() => setNow(clock()));
  useForeground(() => setNow(clock()));
  useEffect(() => onClockCorrected(() => renew()), []);
  useEffect(() => {
    if (every === null) return;
    const timer = setInterval(() => renew(), every);
    return () => clearInterval(timer);
  }, [every]);
  return now;
}
