import { useRef, useState } from 'react';

/** One thing at a time, named by a key: what is started meanwhile is ignored. */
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

/** The same without a key. A single request has its busy mark from `useSend`. */
export function useBusy() {
  const [busyKey, run] = useBusyKey();
  return [busyKey !== null, (work: () => Promise<unknown>) => run('', work)] as const;
}
