import { useEffect, useState } from 'react';

import type { Subject } from '../api/client/reloads';
import { haptic } from '../utils/haptic';
import { useRecord } from './useRecord';

/** In milliseconds: the two members stand face to face, but lists may be large, and the network slow. */
const LOOK_EVERY = 8000;
const SCANS_CHANGE: Subject[] = ['loans', 'copies', 'transfers'];

/**
 * Whether the code on the page was scanned or typed in. No event tells for certain, so `look` asks every few seconds.
 *
 *     const isScanned = useScanned(code, () => hasReturned(loan));
 */
export function useScanned(code: string, look?: () => Promise<boolean>): boolean {
  const [scanned, setScanned] = useState<string | null>(null);
  const isScanned = scanned === code;
  const { news } = useRecord(
    ['is scanned', code],
    async () => ({ success: true, data: !!(await look?.()) }),
    {
      enabled: !!look && code !== '' && !isScanned,
      shows: SCANS_CHANGE,
      every: LOOK_EVERY,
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
