import type { NewSlot } from '../../../api/livingBooks';
import { Input } from '../../../components/inputs/Input';
import { FormSheet, useEntries, writtenIn, type FormSheetProps } from '../shared/FormSheet';

interface Props extends FormSheetProps {
  onConfirm: (slot: NewSlot) => void;
}

const EMPTY = { day: '', start: '', end: '' };

/** When readers can usually meet the living book, in its own words. */
export function SlotModal({ onConfirm, ...sheet }: Props) {
  const [{ day, start, end }, change] = useEntries(sheet.visible, EMPTY);
  const confirm = () =>
    onConfirm({ day: day.trim(), time_start: writtenIn(start), time_end: writtenIn(end) });
  return (
    <FormSheet
      {...sheet}
      title="Ajouter un créneau"
      confirmLabel="Ajouter"
      confirmName="Ajouter le créneau"
      isComplete={day.trim() !== ''}
      onConfirm={confirm}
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
