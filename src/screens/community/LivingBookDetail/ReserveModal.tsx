import type { Booking, MeetingType } from '../../../api/livingBooks';
import { Chip } from '../../../components/inputs/Chip';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { Input } from '../../../components/inputs/Input';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import {
  LivingBookSheet,
  TimeInput,
  useEntries,
  writtenIn,
  type LivingBookFormProps,
} from '../shared/LivingBookSheet';
import { MEETING_TYPES } from '../shared/livingBookTexts';

interface Props extends LivingBookFormProps {
  onConfirm: (booking: Booking) => void;
}

const EMPTY = { date: '', time: '', type: 'in_person' as MeetingType, place: '', notes: '' };

/** Only the length of date and time is checked here: the service refuses wrong ones. */
export function ReserveModal({ visible, submitting, onClose, onConfirm }: Props) {
  const [{ date, time, type, place, notes }, change] = useEntries(visible, EMPTY);
  const confirm = () =>
    onConfirm({
      scheduled_at: `${date}T${time}:00`,
      meeting_type: type,
      meeting_location: writtenIn(place),
      notes: writtenIn(notes),
    });
  return (
    <LivingBookSheet
      visible={visible}
      onClose={onClose}
      submitting={submitting}
      title="Réserver une session"
      confirm={{
        label: 'Confirmer',
        accessibilityLabel: 'Confirmer la réservation',
        disabled: date.length < 10 || time.length < 5,
        onPress: confirm,
      }}
    >
      <Input
        label="Date (AAAA-MM-JJ)"
        accessibilityLabel="Date de la session au format année mois jour"
        placeholder="2025-03-15"
        keyboardType="numbers-and-punctuation"
        maxLength={10}
        value={date}
        editable={!submitting}
        onChangeText={(text) => change({ date: text })}
      />
      <TimeInput
        label="Heure (HH:MM)"
        accessibilityLabel="Heure de la session au format heure minute"
        placeholder="14:30"
        value={time}
        editable={!submitting}
        onChangeText={(text) => change({ time: text })}
      />
      <ChipGroup title="Type de rencontre" style={styles.types}>
        {MEETING_TYPES.map(({ key, ...chip }) => (
          <Chip
            key={key}
            {...chip}
            active={key === type}
            disabled={submitting}
            accessibilityHint={key === type ? 'Sélectionné' : undefined}
            onPress={() => change({ type: key })}
            style={styles.type}
          />
        ))}
      </ChipGroup>
      <Input
        label="Lieu / lien (optionnel)"
        accessibilityLabel="Lieu ou lien de la session"
        placeholder="Bibliothèque, adresse, lien visio…"
        value={place}
        editable={!submitting}
        onChangeText={(text) => change({ place: text })}
      />
      <Input
        label="Notes (optionnel)"
        accessibilityLabel="Notes pour le livre vivant"
        placeholder="Précisez le contexte, vos attentes…"
        multiline
        value={notes}
        editable={!submitting}
        onChangeText={(text) => change({ notes: text })}
      />
    </LivingBookSheet>
  );
}

const styles = themedStyles(() => ({
  types: { marginBottom: Spacing.md },
  type: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 6 },
}));
