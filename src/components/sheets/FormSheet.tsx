import type { ComponentProps } from 'react';

import { ConfirmButtons } from '../buttons/ConfirmButtons';
import { BottomSheet, type SheetProps } from './BottomSheet';

interface Props extends Omit<SheetProps, 'footer'> {
  onClose: () => void;
  /** The button that sends it, and how the one beside it is called. */
  confirm: Omit<ComponentProps<typeof ConfirmButtons>, 'onCancel' | 'cannotCancel'>;
}

/**
 * Something to fill in or to decide: the facts and the fields scroll, the buttons stay. While it is
 * being sent nothing closes it; what fails is told above it, and all that was written stays.
 */
export function FormSheet({ confirm, ...sheet }: Props) {
  const isSending = !!confirm.loading;
  return (
    <BottomSheet
      maxHeight="84%"
      closeLabel="Fermer"
      staysOnOutsideTap
      locked={isSending}
      {...sheet}
      footer={
        <ConfirmButtons width={2} {...confirm} cannotCancel={isSending} onCancel={sheet.onClose} />
      }
    />
  );
}
