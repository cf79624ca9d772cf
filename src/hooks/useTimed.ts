import { useEffect, useState, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { onClockCorrected, serviceTime } from '../api/client/clock';
import { MINUTE, SECOND } from '../utils/durations';

/** One timer for all listeners. It stops in the background, so they are also called on return to the app. */
function createBeat(period: number) {
  const listeners = new Set<() => void>();
  const tellAll = () => listeners.forEach((tell) => tell());
  let stop = () => {};

  const start = () => {
    let timer: ReturnType<typeof setTimeout>;
    const waitForNext = () => {
      timer = setTimeout(
        () => {
          waitForNext();
          tellAll();
        },
        period - (serviceTime() % period),
      );
    };
    waitForNext();
    const app = AppState.addEventListener('change', (state) => state === 'active' && tellAll());
    const ignoreCorrections = onClockCorrected(tellAll);
    stop = () => {
      clearTimeout(timer);
      app.remove();
      ignoreCorrections();
    };
  };

  return (tell: () => void) => {
    if (!listeners.size) start();
    listeners.add(tell);
    return () => {
      listeners.delete(tell);
      if (!listeners.size) stop();
    };
  };
}

const eachMinute = createBeat(MINUTE);
const eachSecond = createBeat(SECOND);

/**
 * The result of `compute` for the current time, worked out again each minute, or each second with `every`. The
 * component is drawn again only when the result changes. `clock` is the service's, or `Date.now` for the phone's own.
 */
export function useTimed<T extends string | number | boolean | null | undefined>(
  compute: (now: number) => T,
  clock: () => number = serviceTime,
  every: typeof MINUTE | typeof SECOND = MINUTE,
): T {
  const read = () => compute(clock());
  return useSyncExternalStore(every === SECOND ? eachSecond : eachMinute, read, read);
}

/** Midnight at the start of today, by the phone's own clock. */
export const useToday = () => useTimed((now) => new Date(now).setHours(0, 0, 0, 0), Date.now);

/** The service's time, each minute, for lists that compare many moments with it. */
export function useNow(): number {
  const [now, setNow] = useState(serviceTime);
  useEffect(() => eachMinute(() => setNow(serviceTime())), []);
  return now;
}
