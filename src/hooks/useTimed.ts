import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { onClockCorrected, serviceTime } from '../api/client/clock';
import { MINUTE } from '../utils/durations';

const listeners = new Set<() => void>();
const tellAll = () => listeners.forEach((tell) => tell());

let stop = () => {};

/** One timer for the whole app. A phone in a pocket lets timers sleep, so the return to the app counts too. */
function start() {
  let timer: ReturnType<typeof setTimeout>;
  const waitForFullMinute = () => {
    timer = setTimeout(
      () => {
        waitForFullMinute();
        tellAll();
      },
      MINUTE - (serviceTime() % MINUTE),
    );
  };
  waitForFullMinute();
  const app = AppState.addEventListener('change', (state) => state === 'active' && tellAll());
  const ignoreCorrections = onClockCorrected(tellAll);
  stop = () => {
    clearTimeout(timer);
    app.remove();
    ignoreCorrections();
  };
}

function listen(tell: () => void) {
  if (!listeners.size) start();
  listeners.add(tell);
  return () => {
    listeners.delete(tell);
    if (!listeners.size) stop();
  };
}

/**
 * What `compute` makes of the current time, by the service's clock: a text, a number, or yes or no. The component
 * is drawn again only when that changes. `clock`: another one, for what goes by the phone's own time.
 */
export function useTimed<T extends string | number | boolean | null | undefined>(
  compute: (now: number) => T,
  clock: () => number = serviceTime,
): T {
  const read = () => compute(clock());
  return useSyncExternalStore(listen, read, read);
}

/** The first moment of the phone's own day, for what members find new each morning. */
export const useToday = () => useTimed((now) => new Date(now).setHours(0, 0, 0, 0), Date.now);
