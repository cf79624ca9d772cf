import { View } from 'react-native';

import { Chip } from '../../../../components/inputs/Chip';
import { Input } from '../../../../components/inputs/Input';
import { OutlineButton } from '../../../../components/buttons/OutlineButton';
import { PageButton } from '../../../../components/buttons/PageButton';
import { useOfflineDisabled } from '../../../../hooks/useOfflineDisabled';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';
import { ChoiceList } from '../ChoiceList';
import { PageSheet } from '../PageSheet';
import { Question } from '../Question';

const REASONS = [
  ['lost', 'Perdu'],
  ['damaged', 'Abîmé'],
  ['withdrawn', 'Autre'],
] as const;

/** Takes one copy out of the catalogue. */
export function WithdrawSheet({ detail }: { detail: ShownDetail }) {
  const close = () => detail.setWithdrawModal(false);
  return (
    <PageSheet
      visible={detail.withdrawModal}
      title="Retirer du catalogue"
      bookTitle={detail.book.title}
      onClose={close}
    >
      <CopyChoice detail={detail} />
      <Question title="Motif du retrait">
        <View style={styles.row}>
          {REASONS.map(([type, label]) => {
            const isChosen = type === detail.withdrawType;
            return (
              <Chip
                key={type}
                label={label}
                active={isChosen}
                onPress={() => detail.setWithdrawType(type)}
                style={[styles.reason, isChosen && styles.chosen]}
              />
            );
          })}
        </View>
      </Question>
      <Question title="Détails (optionnel)">
        <Input
          multiline
          accessibilityLabel="Détails (optionnel)"
          placeholder="Expliquez la raison du retrait…"
          maxLength={500}
          value={detail.withdrawReason}
          onChangeText={detail.setWithdrawReason}
          style={styles.field}
          inputStyle={styles.details}
        />
      </Question>
      <View style={styles.row}>
        <OutlineButton label="Annuler" onPress={close} style={styles.cancel} />
        <ConfirmButton {...detail} />
      </View>
    </PageSheet>
  );
}

function CopyChoice({ detail }: { detail: ShownDetail }) {
  const { withdrawableCopies: copies, selectedWithdrawCopyUuid: chosen } = detail;
  const hint =
    copies.length === 0
      ? 'Aucun exemplaire actif à retirer.'
      : copies.length > 1 &&
        !chosen &&
        `Ce livre a ${copies.length} exemplaires actifs — sélectionnez celui à retirer.`;
  return (
    <Question title="Choisir l'exemplaire à retirer" hint={hint}>
      {copies.length > 0 && (
        <ChoiceList
          accessibilityLabel="Choix de l'exemplaire à retirer du catalogue"
          choices={copies.map((copy, index) => ({
            key: copy.uuid,
            title: detail.withdrawCopyLabel(copy, index),
          }))}
          chosen={chosen}
          onChoose={detail.setSelectedWithdrawCopyUuid}
        />
      )}
    </Question>
  );
}

function ConfirmButton({
  selectedWithdrawCopyUuid: chosen,
  withdrawLoading,
  handleWithdraw,
}: Pick<ShownDetail, 'selectedWithdrawCopyUuid' | 'withdrawLoading' | 'handleWithdraw'>) {
  const { isOffline } = useOfflineDisabled();
  const missing = chosen || isOffline ? '' : ' — choisissez un exemplaire';
  return (
    <PageButton
      needsNetwork
      icon="x-circle"
      label="Confirmer le retrait"
      busyLabel="Traitement…"
      accessibilityLabel={`Confirmer le retrait du catalogue${missing}`}
      disabled={!chosen}
      loading={withdrawLoading}
      onPress={handleWithdraw}
      style={styles.confirm}
    />
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: Spacing.sm },
  reason: { flex: 1, borderRadius: Radius.md, backgroundColor: 'transparent' },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  field: { marginBottom: 0 },
  details: { height: 80 },
  cancel: { flex: 2 },
  confirm: { flex: 3 },
}));
