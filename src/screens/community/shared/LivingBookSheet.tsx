import { useEffect, useEffectEvent, useState, type ComponentProps, type ReactNode } from 'react';

import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { Spacing } from '../../../theme/tokens';

export interface LivingBookFormProps {
  visible: boolean;
  onClose: () => void;
  submitting: boolean;
}

interface SheetProps extends LivingBookFormProps {
  title: string;
  confirm: { label: string; accessibilityLabel: string; disabled: boolean; onPress: () => void };
  children: ReactNode;
}

export const LivingBookSheet = ({ submitting, confirm, ...sheet }: SheetProps) => (
  <FormSheet
    {...sheet}
    maxHeight="90%"
    dimColor="rgba(0,0,0,0.5)"
    locked={false}
    bodyStyle={fields}
    confirm={{ ...confirm, confirmFlex: 1, loading: submitting }}
  />
);

const fields = { gap: 0, paddingTop: Spacing.md, paddingBottom: 0 };

export const TimeInput = (props: ComponentProps<typeof Input>) => (
  <Input {...props} keyboardType="numbers-and-punctuation" maxLength={5} />
);

const CLEARING_DELAY_MS = 250;

/** The fields of a sheet. Reopened at once after a slip of the finger, it still holds what was typed. */
export function useEntries<Entries extends object>(visible: boolean, empty: Entries) {
  const [entries, setEntries] = useState(empty);
  const clear = useEffectEvent(() => setEntries(empty));
  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => clear(), CLEARING_DELAY_MS);
    return () => clearTimeout(timer);
  }, [visible]);
  const change = (changes: Partial<Entries>) => setEntries((known) => ({ ...known, ...changes }));
  return [entries, change] as const;
}

/** The service wants null for an empty field. */
export const writtenIn = (field: string): string | null => field.trim() || null;
