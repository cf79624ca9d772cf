import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { ScrollView } from 'react-native';

import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

export interface FormSheetProps {
  visible: boolean;
  onClose: () => void;
  /** Something is on its way. Who does not want to wait for it can still close the sheet. */
  submitting: boolean;
}

interface Props extends FormSheetProps {
  title: string;
  confirmLabel: string;
  /** What the button says to screen readers. */
  confirmName: string;
  isComplete: boolean;
  onConfirm: () => void;
  children: ReactNode;
}

/** The frame of what is filled in around living books: the fields scroll, the buttons stay. */
export function FormSheet({
  visible,
  onClose,
  submitting,
  title,
  confirmLabel,
  confirmName,
  isComplete,
  onConfirm,
  children,
}: Props) {
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={title}
      closeLabel="Fermer"
      maxHeight="90%"
      dimColor="rgba(0,0,0,0.5)"
      staysOnOutsideTap
      footer={
        <ConfirmButtons
          label={confirmLabel}
          accessibilityLabel={confirmName}
          disabled={!isComplete}
          loading={submitting}
          onPress={onConfirm}
          onCancel={onClose}
          cannotCancel={submitting}
        />
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.fields}>
        {children}
      </ScrollView>
    </BottomSheet>
  );
}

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

const styles = themedStyles(() => ({
  fields: { padding: Spacing.md, paddingBottom: 0 },
}));
