import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';

import type { ButtonProps } from '../../../components/buttons/Button';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  title: string;
  /** What the cross says to screen readers. */
  closeLabel?: string;
  /** The button that sends it. While `loading`, nothing closes the sheet. */
  confirm: Omit<ButtonProps, 'style' | 'size'>;
  cancelLabel?: string;
  /** What the other button says to screen readers. */
  cancelName?: string;
  onClose: () => void;
  /** The sheet has gone: what follows it starts here. */
  onClosed?: () => void;
  children: ReactNode;
}

/**
 * What an administrator decides: the facts and the fields scroll, the buttons stay. What fails on its
 * way is told above the sheet, which keeps all that was written.
 */
export function DecisionSheet({
  visible,
  title,
  closeLabel = 'Fermer',
  confirm,
  cancelLabel = 'Annuler',
  cancelName,
  onClose,
  onClosed,
  children,
}: Props) {
  const isSending = !!confirm.loading;
  return (
    <BottomSheet
      visible={visible}
      title={title}
      maxHeight="84%"
      closeLabel={closeLabel}
      locked={isSending}
      staysOnOutsideTap
      onClose={onClose}
      onClosed={onClosed}
      footer={
        <ConfirmButtons
          {...confirm}
          width={2}
          cancelLabel={cancelLabel}
          cancelAccessibilityLabel={cancelName}
          cannotCancel={isSending}
          onCancel={onClose}
        />
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        {children}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs },
}));
