import { StyleSheet, Text, View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import type { DayHours } from '../../utils/openingHours';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { HoursRangeRow } from './HoursRangeRow';

const SLOTS = [
  {
    key: 'am',
    label: 'Matin',
    add: 'Ajouter le matin',
    addLabel: 'Ajouter un créneau matin le',
    usual: { start: '08:00', end: '12:00' },
  },
  {
    key: 'pm',
    label: 'Après-midi',
    add: "Ajouter l'après-midi",
    addLabel: 'Ajouter un créneau après-midi le',
    usual: { start: '14:00', end: '18:00' },
  },
] as const;

interface Props {
  label: string;
  day: DayHours;
  invalid: boolean;
  onChange: (day: DayHours) => void;
  onApplyToAll: () => void;
}

export function DayHoursCard({ label, day, invalid, onChange, onApplyToAll }: Props) {
  const { open } = day;
  return (
    <View style={[styles.card, !open && styles.closed]}>
      <View style={styles.header}>
        <Touch
          label={`${open ? 'Fermer' : 'Ouvrir'} le ${label}`}
          role="checkbox"
          isChosen={open}
          onPress={() => onChange({ ...day, open: !open })}
          style={styles.toggle}
        >
          <Icon
            name={open ? 'check-circle' : 'circle'}
            size={20}
            color={open ? Colors.green : Colors.textMuted}
          />
          <Text style={styles.day}>{label}</Text>
        </Touch>
        <Touch
          label={`Appliquer les horaires du ${label} à toute la semaine`}
          onPress={onApplyToAll}
          style={styles.button}
        >
          <Icon name="copy" size={14} />
          <Text style={styles.buttonText}>Tout appliquer</Text>
        </Touch>
      </View>
      {open &&
        SLOTS.map((slot) => {
          const range = day[slot.key];
          return range ? (
            <HoursRangeRow
              key={slot.key}
              label={slot.label}
              day={label}
              range={range}
              invalid={invalid}
              onChange={(changed) => onChange({ ...day, [slot.key]: changed })}
              onRemove={() => onChange({ ...day, [slot.key]: null })}
            />
          ) : (
            <Touch
              key={slot.key}
              label={`${slot.addLabel} ${label}`}
              onPress={() => onChange({ ...day, [slot.key]: { ...slot.usual } })}
              style={styles.button}
            >
              <Icon name="plus" size={14} />
              <Text style={styles.buttonText}>{slot.add}</Text>
            </Touch>
          );
        })}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: 12,
    padding: 12,
    borderRadius: Radius.md,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
    backgroundColor: Colors.bgCard,
  },
  closed: { opacity: 0.6 },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: Spacing.lg,
  },
  toggle: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: 32 },
  day: {
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: Typography.fontSize.base,
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    minHeight: 32,
  },
  buttonText: {
    color: Colors.gold,
    fontFamily: Typography.sansMedium,
    fontSize: Typography.fontSize.sm,
  },
}));
