import { useRef, useState } from 'react';

/** One thing at a time: what is started meanwhile is ignored. */
export function useBusy() {
  const [isBusy, setBusy] = useState(false);
  const running = useRef(false);

  const run = async (work: () => Promise<unknown>): Promise<void> => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    await work().finally(() => {
      running.current = false;
      setBusy(false);
    });
  };
  return [isBusy, run] as const;
}

export type Run = ReturnType<typeof useBusy>[1];
