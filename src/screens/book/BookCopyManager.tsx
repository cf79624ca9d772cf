import { ScrollView, Text, View } from 'react-native';

import type { BookCopy } from '../../api/books';
import { BottomSheet } from '../../components/sheets/BottomSheet';
import { OutlineButton } from '../../components/buttons/OutlineButton';
import { PageButton } from '../../components/buttons/PageButton';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { CopyFacts } from './copies/CopyFacts';
import { EditForm } from './copies/EditForm';
import { TransferForm } from './copies/TransferForm';
import { useCopyManager, type CopyManager } from './copies/useCopyManager';
import { usePlaceChoices } from './copies/usePlaceChoices';
import { WithdrawForm } from './copies/WithdrawForm';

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
  const { form, draft } = manager;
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
      onClose={onClose}
      footer={form && <FormButtons manager={manager} />}
    >
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <CopyFacts copy={copy} />
        {form === 'edit' && <EditForm manager={manager} choices={choices} />}
        {form === 'transfer' && <TransferForm copy={copy} manager={manager} choices={choices} />}
        {form === 'withdraw' && <WithdrawForm copy={copy} manager={manager} />}
        {isAdmin && !form && <Actions copy={copy} manager={manager} />}
      </ScrollView>
    </BottomSheet>
  );
}

function Actions({ copy, manager }: { copy: BookCopy; manager: CopyManager }) {
  const { isBusy, setForm, restore } = manager;
  if (copy.withdrawal_status === 'lost') {
    return (
      <Text style={styles.final}>Un exemplaire déclaré perdu ne peut pas être réintégré.</Text>
    );
  }
  if (copy.withdrawal_status) {
    return (
      <PageButton
        icon="rotate-ccw"
        label="Réintégrer cet exemplaire"
        loading={isBusy}
        onPress={restore}
        style={styles.restore}
      />
    );
  }
  return (
    <View style={styles.actions}>
      <PageButton
        look="outline"
        icon="edit"
        label="Modifier (état, notes, localisation)"
        onPress={() => setForm('edit')}
      />
      <PageButton
        look="outline"
        icon="truck"
        label="Transférer vers un autre lieu"
        onPress={() => setForm('transfer')}
      />
      <PageButton
        look="dangerOutline"
        icon="x-circle"
        label="Retirer (perdu/abîmé)"
        onPress={() => setForm('withdraw')}
      />
    </View>
  );
}

function FormButtons({ manager }: { manager: CopyManager }) {
  const { form, isBusy, setForm, save, transfer, withdraw } = manager;
  const button = { loading: isBusy, style: styles.half };
  return (
    <View style={styles.buttons}>
      <OutlineButton
        label="Annuler"
        disabled={isBusy}
        onPress={() => setForm(null)}
        style={styles.half}
      />
      {form === 'edit' && <PageButton {...button} icon="check" label="Enregistrer" onPress={save} />}
      {form === 'transfer' && (
        <PageButton {...button} icon="truck" label="Transférer" onPress={transfer} />
      )}
      {form === 'withdraw' && (
        <PageButton {...button} look="danger" icon="x-circle" label="Confirmer" onPress={withdraw} />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, padding: Spacing.md, paddingBottom: Spacing.xl },
  actions: { gap: Spacing.sm },
  restore: { borderColor: Colors.success, backgroundColor: Colors.success },
  final: { color: Colors.warning, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  buttons: { flexDirection: 'row', gap: Spacing.sm },
  half: { flex: 1 },
}));
