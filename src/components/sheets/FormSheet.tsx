import type { ComponentProps } from 'react';

import { ConfirmButtons } from '../buttons/ConfirmButtons';
import { BottomSheet, type SheetProps } from './BottomSheet';

interface Props extends Omit<SheetProps, 'footer'> {
  onClose: () => void;
  confirm: Omit<ComponentProps<typeof ConfirmButtons>, 'onCancel' | 'cannotCancel'>;
}

/** Cannot be closed while sending, unless `locked` is false. After a failure, all that was written stays. */
export function FormSheet({ confirm, ...sheet }: Props) {
  const isSending = !!confirm.loading;
  return (
    <BottomSheet
      maxHeight="84%"
      closeLabel="Fermer"
      staysOnOutsideTap
      locked={isSending}
      keepsText={isSending}
      {...sheet}
      footer={
        <ConfirmButtons
          confirmFlex={2}
          {...confirm}
          cannotCancel={isSending}
          onCancel={sheet.onClose}
        />
      }
    />
  );
}
