import { useEffect, useState } from 'react';

import type { Subject } from '../api/client/reloads';
import { MINUTE } from '../utils/durations';
import { haptic } from '../utils/haptic';
import { useRecord } from './useRecord';

/** In milliseconds. Two members stand face to face and wait. */
const LOOK_EVERY = 4000;
/** For a page that has stood open for long: lists may be large, and the network slow. */
const LOOK_LATER_EVERY = 10_000;
const LONG = 2 * MINUTE;
const SCANS_CHANGE: Subject[] = ['loans', 'copies', 'transfers'];

/**
 * Whether the code on the page was scanned or typed in. No event tells for certain, so `look` asks every few seconds.
 *
 *     const isScanned = useScanned(code, () => hasReturned(loan));
 */
export function useScanned(code: string, look?: () => Promise<boolean>): boolean {
  const [scanned, setScanned] = useState<string | null>(null);
  const isScanned = scanned === code;
  const [openedAt] = useState(() => Date.now());
  const { news } = useRecord(
    ['is scanned', code],
    async () => ({ success: true, data: !!(await look?.()) }),
    {
      enabled: !!look && code !== '' && !isScanned,
      shows: SCANS_CHANGE,
      every: () => (Date.now() - openedAt < LONG ? LOOK_EVERY : LOOK_LATER_EVERY),
      freshFor: 0,
    },
  );
  if (news && !isScanned) setScanned(code);

  useEffect(() => {
    // `CodeCard` has the other pages reload when it closes.
    if (isScanned) void haptic('success');
  }, [isScanned]);
  return isScanned;
}
