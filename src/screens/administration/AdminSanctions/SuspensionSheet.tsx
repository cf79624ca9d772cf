import { adminMembers } from '../../../api/adminMembers';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Input } from '../../../components/inputs/Input';
import { Notice } from '../../../components/notices/Notice';
import { FormSheet } from '../../../components/sheets/FormSheet';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useSheetForm } from '../../../hooks/useSheetForm';
import { useStillOpen } from '../../../hooks/useStillHere';
import { Colors } from '../../../theme/tokens';

export interface Suspect {
  uuid: string;
  name: string;
}

const OTHER = 'Autre';
const SUSPENSION_REASONS = [
  'Non-retour répété de livres',
  'Comportement irrespectueux envers un membre',
  'Livre abîmé non déclaré',
  'Fausses informations sur le profil',
  "Abus du système d'emprunt",
  OTHER,
];

const ENDLESS = 0;
const SUSPENSION_DURATIONS = [
  { key: 3, label: '3 jours' },
  { key: 7, label: '7 jours' },
  { key: 15, label: '15 jours' },
  { key: 30, label: '30 jours' },
  { key: ENDLESS, label: 'Indéfinie' },
];

interface Props {
  suspect: Suspect | null;
  onClose: () => void;
  onSuspended: () => void;
}

const EMPTY = { reason: '', other: '', note: '', days: 7 };

export function SuspensionSheet({ suspect, onClose, onSuspended }: Props) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillOpen = useStillOpen(suspect?.uuid ?? null);
  const [{ reason, other, note, days }, change, shown] = useSheetForm(suspect, () => EMPTY);

  const suspend = async () => {
    if (!suspect) return;
    const fullReason = reason === OTHER ? other.trim() : reason;
    if (!fullReason) return showToast('Choisissez une raison', 'error');
    const answer = await send(() =>
      adminMembers.suspend(suspect.uuid, {
        reason: fullReason,
        adminNote: note.trim() || undefined,
        durationDays: days === ENDLESS ? null : days,
      }),
    );
    if (!answer) return;
    showToast(answer.message || 'Membre suspendu.');
    if (isStillOpen()) onSuspended();
  };

  const isSending = isBusy();
  return (
    <FormSheet
      visible={suspect !== null}
      title={`Suspendre ${shown?.name ?? ''}`}
      confirm={{
        look: 'danger',
        icon: 'user-x',
        label: 'Confirmer la suspension',
        busyLabel: 'Envoi…',
        loading: isSending,
        onPress: suspend,
      }}
      onClose={onClose}
    >
      <FieldLabel required>Raison de la suspension</FieldLabel>
      {SUSPENSION_REASONS.map((each) => (
        <ChoiceRow
          key={each}
          title={each}
          role="radio"
          tone="red"
          isChosen={each === reason}
          disabled={isSending}
          onPress={() => change({ reason: each })}
        />
      ))}
      {reason === OTHER && (
        <Input
          label="Autre raison"
          placeholder="Précisez la raison…"
          multiline
          value={other}
          editable={!isSending}
          onChangeText={(text) => change({ other: text })}
        />
      )}
      <ChipGroup
        title="Durée de la suspension"
        role="radio"
        options={SUSPENSION_DURATIONS.map((duration) => ({ ...duration, color: Colors.red }))}
        chosen={days}
        disabled={isSending}
        onPress={(key) => change({ days: key })}
      />
      <Input
        label="Note interne (optionnel)"
        placeholder="Note visible uniquement par les admins…"
        value={note}
        editable={!isSending}
        onChangeText={(text) => change({ note: text })}
      />
      <Notice
        tone="warning"
        icon="alert-triangle"
        text={
          'Le membre recevra une notification avec la raison de la suspension.' +
          (days === ENDLESS
            ? ' La suspension est indéfinie.'
            : ` La suspension se lèvera automatiquement après ${days} jours.`)
        }
      />
    </FormSheet>
  );
}
