import { use } from 'react';
import { Text, View } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { SheetEntries } from '../../../hooks/useSheetEntries';
import { layout, texts } from '../../../theme/texts';
import { Colors, Spacing } from '../../../theme/tokens';
import { CopyFacts } from './CopyFacts';
import { EditForm, TransferForm, WithdrawForm } from './CopyForms';
import { usePlaceChoices } from './CopyPlaceFields';
import { useCopyManager, type CopyForm } from './useCopyManager';

interface Props {
  visible: boolean;
  bookUuid: string;
  copy: BookCopy | null;
  onClose: () => void;
}

export function BookCopyManager({ copy, ...sheet }: Props) {
  return copy && <CopySheet {...sheet} copy={copy} />;
}

function CopySheet(props: Props & { copy: BookCopy }) {
  const { visible, copy, onClose } = props;
  const { form, open, cancel, draft, change, isBusy, send, restore } = useCopyManager(props);
  const choices = usePlaceChoices({
    depots: visible,
    members: visible && draft.place.type === 'member',
    relayMembers: visible && form === 'transfer' && draft.destination.type === 'member',
  });
  return (
    <BottomSheet
      visible={visible}
      title="Exemplaire"
      closeLabel="Fermer"
      locked={isBusy}
      onClose={onClose}
      bodyStyle={{ paddingTop: Spacing.md }}
      footer={
        form && (
          <FormFooter
            form={form}
            isLent={!!copy.active_borrow_id}
            isBusy={isBusy}
            onSend={send[form]}
            onCancel={cancel}
          />
        )
      }
    >
      <CopyFacts copy={copy} />
      {form === 'edit' && <EditForm draft={draft} change={change} choices={choices} />}
      {form === 'transfer' && (
        <TransferForm copy={copy} draft={draft} change={change} choices={choices} />
      )}
      {form === 'withdraw' && <WithdrawForm draft={draft} change={change} />}
      {!form && (
        <Actions
          status={copy.withdrawal_status}
          isBusy={isBusy}
          onOpen={open}
          onRestore={restore}
        />
      )}
    </BottomSheet>
  );
}

interface ActionsProps {
  status: BookCopy['withdrawal_status'];
  isBusy: boolean;
  onOpen: (form: CopyForm) => void;
  onRestore: () => void;
}

function Actions({ status, isBusy, onOpen, onRestore }: ActionsProps) {
  if (status === 'lost') {
    return (
      <Text style={[texts.muted, { color: Colors.warning }]}>
        Un exemplaire déclaré perdu ne peut pas être réintégré.
      </Text>
    );
  }
  if (status) {
    return (
      <Button
        look="green"
        icon="rotate-ccw"
        label="Réintégrer cet exemplaire"
        loading={isBusy}
        onPress={onRestore}
      />
    );
  }
  return (
    <View style={layout.stack}>
      <Button
        look="outline"
        icon="edit"
        label="Modifier (état, notes, localisation)"
        onPress={() => onOpen('edit')}
      />
      <Button
        look="outline"
        icon="truck"
        label="Transférer vers un autre lieu"
        onPress={() => onOpen('transfer')}
      />
      <Button
        look="dangerOutline"
        icon="x-circle"
        label="Retirer (perdu/abîmé)"
        onPress={() => onOpen('withdraw')}
      />
    </View>
  );
}

const CONFIRM = {
  edit: { icon: 'check', label: 'Enregistrer' },
  transfer: { icon: 'truck', label: 'Transférer' },
  withdraw: { look: 'danger', icon: 'x-circle', label: 'Confirmer' },
} as const;

interface FooterProps {
  form: CopyForm;
  isLent: boolean;
  isBusy: boolean;
  onSend: () => void;
  onCancel: () => void;
}

/** Warns beside the button, since the top of the form may have scrolled out of sight. */
function FormFooter({ form, isLent, isBusy, onSend, onCancel }: FooterProps) {
  const sheet = use(SheetEntries);
  return (
    <>
      {isLent && form === 'transfer' && (
        <InfoBanner variant="warning" message="L'emprunt actif sera clôturé automatiquement." />
      )}
      {isLent && form === 'withdraw' && (
        <InfoBanner
          variant="warning"
          message="L'emprunt en cours sera clôturé automatiquement (marqué « retourné »)."
        />
      )}
      <ConfirmButtons
        {...CONFIRM[form]}
        loading={isBusy}
        onPress={onSend}
        onCancel={() => {
          sheet?.giveUpTexts();
          onCancel();
        }}
        cannotCancel={isBusy}
      />
    </>
  );
}
