import { View } from 'react-native';

import { adminBorrows, type AdminBorrowRow, type ForcedTransfer } from '../../../api/adminBorrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Notice } from '../../../components/notices/Notice';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { IconLine } from '../../../components/texts/IconLine';
import { useNextStep } from '../../../hooks/useNextStep';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillOpen } from '../../../hooks/useStillHere';
import { alert } from '../../../platform/device/alert';
import type { IconName } from '../../../theme/iconName';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { AboutLoan, NoteField } from './AboutLoan';
import { queueCountOf } from './loanFacts';
import { useDecision } from './useDecision';

interface Transfer {
  action: ForcedTransfer;
  icon: IconName;
  label: string;
  description: string;
  effect: string;
}

const TRANSFERS: Transfer[] = [
  {
    action: 'transfer_to_borrower',
    icon: 'user-check',
    label: "Transférer à l'emprunteur (activer)",
    description:
      "ACTIVE cet emprunt : l'emprunteur reçoit le livre et sa lecture démarre (date de retour recalculée).",
    effect:
      "Action admin sans scan QR : l'emprunt sera ACTIVÉ — l'emprunteur reçoit le livre, il entre dans le circuit de l'emprunt (date de retour recalculée depuis aujourd'hui).",
  },
  {
    action: 'transfer_to_next',
    icon: 'users',
    label: 'Transférer au suivant en file',
    description: "CLÔTURE cet emprunt et ACTIVE celui du prochain membre dans la file d'attente.",
    effect:
      "Action admin irréversible sans scan QR : l'emprunt en cours sera CLÔTURÉ et l'emprunt du membre suivant en file sera ACTIVÉ (date de retour recalculée).",
  },
];

const UNCHOSEN =
  "Action admin sans scan QR : choisissez l'action de transfert ci-dessous pour voir son effet exact.";

const noEntries = (): { chosen?: Transfer; note: string } => ({ note: '' });

interface Props {
  loan: AdminBorrowRow | null;
  onClose: () => void;
}

export function ForceTransferSheet({ loan, onClose }: Props) {
  const { decide, busyKey } = useDecision();
  const { leaveFor, start } = useNextStep(onClose);
  const isStillOpen = useStillOpen(loan?.borrow_uuid ?? null);
  const [{ chosen, note }, change, about] = useSheetForm(loan, noEntries);
  const isSending = busyKey !== null;

  const send = async () => {
    if (!loan || !chosen) return alert('Action requise', 'Sélectionnez une action de transfert.');
    const answer = await decide(
      loan.borrow_uuid,
      () => adminBorrows.forceTransfer(loan, chosen.action, note),
      apiErrorMessage,
    );
    if (!answer) return;
    const tell = () => alert('Succès', answer.message || 'Transfert forcé effectué.');
    if (isStillOpen()) leaveFor(tell);
    else tell();
  };

  const waiting = about ? queueCountOf(about) : 0;
  return (
    <FormSheet
      visible={!!loan}
      title="Forcer le transfert"
      closeLabel="Fermer le modal force-transfert"
      confirm={{
        icon: 'arrow-right-left',
        label: 'Confirmer le transfert',
        accessibilityLabel: 'Confirmer le transfert forcé',
        busyLabel: 'Transfert en cours…',
        disabled: !chosen,
        loading: isSending,
        onPress: send,
        cancelAccessibilityLabel: 'Annuler le transfert forcé',
      }}
      onClose={onClose}
      onClosed={start}
    >
      {about && (
        <>
          <View style={styles.lines}>
            <AboutLoan loan={about} />
            <IconLine
              icon="layers"
              text={about.book_copy_uuid && `Exemplaire #${about.book_copy_uuid.slice(0, 8)}`}
            />
            <IconLine
              icon="users"
              text={waiting > 0 ? `${waiting} en file d'attente` : "Aucun membre en file d'attente"}
              color={waiting > 0 ? Colors.gold : Colors.textFaint}
            />
          </View>
          <Notice tone="gold" icon="alert-triangle" text={chosen?.effect ?? UNCHOSEN} />
          <FieldLabel>Action de transfert</FieldLabel>
          {TRANSFERS.map((transfer) => {
            const isOffered = transfer.action === 'transfer_to_borrower' || waiting > 0;
            return (
              <ChoiceRow
                key={transfer.action}
                icon={transfer.icon}
                title={transfer.label}
                detail={transfer.description}
                accessibilityLabel={
                  isOffered ? transfer.label : `${transfer.label} (indisponible — file vide)`
                }
                isChosen={chosen === transfer}
                disabled={!isOffered || isSending}
                onPress={() => change({ chosen: transfer })}
              />
            );
          })}
          <NoteField
            placeholder="Raison du transfert forcé (audit)…"
            value={note}
            isLocked={isSending}
            onChange={(text) => change({ note: text })}
          />
        </>
      )}
    </FormSheet>
  );
}

const styles = themedStyles(() => ({
  lines: { gap: 4 },
}));
