import { useEffect, useEffectEvent, useState } from 'react';

import { Spacing } from '../../../theme/tokens';

export interface LivingBookFormProps {
  visible: boolean;
  onClose: () => void;
  submitting: boolean;
}

export const LIVING_BOOK_SHEET = {
  maxHeight: '90%',
  dimColor: 'rgba(0,0,0,0.5)',
  locked: false,
  bodyStyle: { gap: 0, paddingTop: Spacing.md, paddingBottom: 0 },
} as const;

const CLEARING_DELAY = 250;

/** The fields of a sheet. Reopened at once after a slip of the finger, it still holds what was typed. */
export function useEntries<Entries extends object>(visible: boolean, empty: Entries) {
  const [entries, setEntries] = useState(empty);
  const clear = useEffectEvent(() => setEntries(empty));
  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => clear(), CLEARING_DELAY);
    return () => clearTimeout(timer);
  }, [visible]);
  const change = (changes: Partial<Entries>) => setEntries((known) => ({ ...known, ...changes }));
  return [entries, change] as const;
}

/** The service wants null for an empty field. */
export const writtenIn = (field: string): string | null => field.trim() || null;
