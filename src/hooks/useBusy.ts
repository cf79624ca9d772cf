import { useRef, useState } from 'react';

/** Runs one task at a time and ignores others meanwhile. The key tells which button is busy. */
export function useBusyKey() {
  const [busyKey, setBusyKey] = useState<string | null>(null);
  const running = useRef(false);

  const run = async (key: string, work: () => Promise<unknown>): Promise<void> => {
    if (running.current) return;
    running.current = true;
    setBusyKey(key);
    await work().finally(() => {
      running.current = false;
      setBusyKey(null);
    });
  };
  return [busyKey, run] as const;
}

/** For a single request, `useSend` does this already. */
export function useBusy() {
  const [busyKey, run] = useBusyKey();
  return [busyKey !== null, (work: () => Promise<unknown>) => run('', work)] as const;
}
