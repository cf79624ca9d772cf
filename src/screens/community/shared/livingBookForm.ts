import { useEffect, useEffectEvent, useState } from 'react';

import { Spacing } from '../../../theme/tokens';

export interface LivingBookFormProps {
  visible: boolean;
  onClose: () => void;
  /** Something is on its way. */
  submitting: boolean;
}

/** How the `FormSheet`s around living books look. A member who does not want to wait can close them. */
export const LIVING_BOOK_SHEET = {
  maxHeight: '90%',
  dimColor: 'rgba(0,0,0,0.5)',
  locked: false,
  bodyStyle: { gap: 0, paddingTop: Spacing.md, paddingBottom: 0 },
} as const;

const KEPT_FOR = 250;

/** What a sheet holds. It is emptied a moment after closing: a slip of the finger loses nothing. */
export function useEntries<Entries extends object>(visible: boolean, empty: Entries) {
  const [entries, setEntries] = useState(empty);
  const clear = useEffectEvent(() => setEntries(empty));
  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => clear(), KEPT_FOR);
    return () => clearTimeout(timer);
  }, [visible]);
  const change = (changes: Partial<Entries>) => setEntries((known) => ({ ...known, ...changes }));
  return [entries, change] as const;
}

/** What was written in a field, or null for nothing. */
export const writtenIn = (field: string): string | null => field.trim() || null;
