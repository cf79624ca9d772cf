import { useBusyKey } from './useBusyKey';

/** One thing at a time: what is started meanwhile is ignored. */
export function useBusy() {
  const [busyKey, run] = useBusyKey();
  return [busyKey !== null, (work: () => Promise<unknown>) => run('', work)] as const;
}

export type Run = ReturnType<typeof useBusy>[1];
