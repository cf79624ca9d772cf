import type { NewSlot } from '../../../api/livingBooks';
import { Input } from '../../../components/inputs/Input';
import { FormSheet } from '../../../components/sheets/FormSheet';
import {
  LIVING_BOOK_SHEET,
  useEntries,
  writtenIn,
  type LivingBookFormProps,
} from '../shared/livingBookForm';

interface Props extends LivingBookFormProps {
  onConfirm: (slot: NewSlot) => void;
}

const EMPTY = { day: '', start: '', end: '' };

export function SlotModal({ visible, submitting, onClose, onConfirm }: Props) {
  const [{ day, start, end }, change] = useEntries(visible, EMPTY);
  const confirm = () =>
    onConfirm({ day: day.trim(), time_start: writtenIn(start), time_end: writtenIn(end) });
  return (
    <FormSheet
      {...LIVING_BOOK_SHEET}
      visible={visible}
      onClose={onClose}
      title="Ajouter un créneau"
      confirm={{
        confirmFlex: 1,
        label: 'Ajouter',
        accessibilityLabel: 'Ajouter le créneau',
        disabled: !day.trim(),
        loading: submitting,
        onPress: confirm,
      }}
    >
      <Input
        label="Jour"
        required
        accessibilityLabel="Jour du créneau"
        placeholder="Lundi, Mardi… ou une date (2025-03-15)"
        value={day}
        onChangeText={(text) => change({ day: text })}
      />
      <Input
        label="Heure de début (HH:MM)"
        accessibilityLabel="Heure de début du créneau"
        placeholder="14:00"
        keyboardType="numbers-and-punctuation"
        maxLength={5}
        value={start}
        onChangeText={(text) => change({ start: text })}
      />
      <Input
        label="Heure de fin (HH:MM, optionnel)"
        accessibilityLabel="Heure de fin du créneau"
        placeholder="15:30"
        keyboardType="numbers-and-punctuation"
        maxLength={5}
        value={end}
        onChangeText={(text) => change({ end: text })}
      />
    </FormSheet>
  );
}
