import { ScrollView, Text, View } from 'react-native';

import type { BookCopy } from '../../../api/books';
import { Button } from '../../../components/buttons/Button';
import { ConfirmButtons } from '../../../components/buttons/ConfirmButtons';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { CopyFacts } from './CopyFacts';
import { EditForm, TransferForm, WithdrawForm } from './CopyForms';
import { usePlaceChoices } from './PlaceFields';
import { useCopyManager, type CopyManager } from './useCopyManager';

interface Props {
  visible: boolean;
  bookUuid: string;
  copy: BookCopy | null;
  /** May change the copy; others only read. */
  isAdmin: boolean;
  onClose: () => void;
  /** The copy has changed, or must be loaded again. */
  onUpdated?: () => void;
}

/** Where the staff looks after one physical copy. */
export function BookCopyManager({ copy, ...sheet }: Props) {
  return copy && <CopySheet {...sheet} copy={copy} />;
}

function CopySheet(props: Props & { copy: BookCopy }) {
  const { visible, copy, isAdmin, onClose } = props;
  const manager = useCopyManager(props);
  const { form, draft, change } = manager;
  const choices = usePlaceChoices({
    depots: visible,
    members: visible && draft.place.type === 'member',
    relayMembers: visible && form === 'transfer' && draft.destination.type === 'member',
  });
  return (
    <BottomSheet
      holdsList
      visible={visible}
      title="Exemplaire"
      closeLabel="Fermer"
      locked={manager.isBusy}
      onClose={onClose}
      footer={form && <FormFooter manager={manager} isLent={!!copy.active_borrow_id} />}
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <CopyFacts copy={copy} />
        {form === 'edit' && <EditForm draft={draft} change={change} choices={choices} />}
        {form === 'transfer' && (
          <TransferForm copy={copy} draft={draft} change={change} choices={choices} />
        )}
        {form === 'withdraw' && <WithdrawForm draft={draft} change={change} />}
        {isAdmin && !form && <Actions status={copy.withdrawal_status} manager={manager} />}
      </ScrollView>
    </BottomSheet>
  );
}

interface ActionsProps {
  status: BookCopy['withdrawal_status'];
  manager: CopyManager;
}

function Actions({ status, manager: { isBusy, setForm, restore } }: ActionsProps) {
  if (status === 'lost') {
    return (
      <Text style={[texts.muted, styles.final]}>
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
        onPress={restore}
      />
    );
  }
  return (
    <View style={styles.actions}>
      <Button
        look="outline"
        icon="edit"
        label="Modifier (état, notes, localisation)"
        onPress={() => setForm('edit')}
      />
      <Button
        look="outline"
        icon="truck"
        label="Transférer vers un autre lieu"
        onPress={() => setForm('transfer')}
      />
      <Button
        look="dangerOutline"
        icon="x-circle"
        label="Retirer (perdu/abîmé)"
        onPress={() => setForm('withdraw')}
      />
    </View>
  );
}

/** What ends a running loan says so beside its button: the form above may lie out of sight. */
function FormFooter({ manager, isLent }: { manager: CopyManager; isLent: boolean }) {
  const { form, isBusy, setForm, save, transfer, withdraw } = manager;
  const confirm = {
    edit: { icon: 'check', label: 'Enregistrer', onPress: save },
    transfer: { icon: 'truck', label: 'Transférer', onPress: transfer },
    withdraw: { look: 'danger', icon: 'x-circle', label: 'Confirmer', onPress: withdraw },
  } as const;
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
      {form && (
        <ConfirmButtons
          {...confirm[form]}
          loading={isBusy}
          onCancel={() => setForm(null)}
          cannotCancel={isBusy}
        />
      )}
    </>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingBottom: Spacing.xl },
  actions: { gap: Spacing.sm },
  final: { color: Colors.warning },
}));
