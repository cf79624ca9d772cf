import type { NewSlot } from '../../../api/livingBooks';
import { Input } from '../../../components/inputs/Input';
import {
  LivingBookSheet,
  TimeInput,
  useEntries,
  writtenIn,
  type LivingBookFormProps,
} from '../shared/LivingBookSheet';

interface Props extends LivingBookFormProps {
  onConfirm: (slot: NewSlot) => void;
}

const EMPTY = { day: '', start: '', end: '' };

export function SlotModal({ visible, submitting, onClose, onConfirm }: Props) {
  const [{ day, start, end }, change] = useEntries(visible, EMPTY);
  const confirm = () =>
    onConfirm({ day: day.trim(), time_start: writtenIn(start), time_end: writtenIn(end) });
  return (
    <LivingBookSheet
      visible={visible}
      onClose={onClose}
      submitting={submitting}
      title="Ajouter un créneau"
      confirm={{
        label: 'Ajouter',
        accessibilityLabel: 'Ajouter le créneau',
        disabled: !day.trim(),
        onPress: confirm,
      }}
    >
      <Input
        label="Jour"
        required
        accessibilityLabel="Jour du créneau"
        placeholder="Lundi, Mardi… ou une date (2025-03-15)"
        value={day}
        editable={!submitting}
        onChangeText={(text) => change({ day: text })}
      />
      <TimeInput
        label="Heure de début (HH:MM)"
        accessibilityLabel="Heure de début du créneau"
        placeholder="14:00"
        value={start}
        editable={!submitting}
        onChangeText={(text) => change({ start: text })}
      />
      <TimeInput
        label="Heure de fin (HH:MM, optionnel)"
        accessibilityLabel="Heure de fin du créneau"
        placeholder="15:30"
        value={end}
        editable={!submitting}
        onChangeText={(text) => change({ end: text })}
      />
    </LivingBookSheet>
  );
}
