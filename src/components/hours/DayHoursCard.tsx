import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Icon } from '../icons/Icon';
import { a11yBtn, a11yToggle, minHitSlop } from '../../utils/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import type { DayHours } from '../../utils/openingHours';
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
        <Pressable
          style={styles.toggle}
          hitSlop={minHitSlop}
          onPress={() => onChange({ ...day, open: !open })}
          {...a11yToggle(`${open ? 'Fermer' : 'Ouvrir'} le ${label}`, open)}
        >
          <Icon
            name={open ? 'check-circle' : 'circle'}
            size={20}
            color={open ? Colors.green : Colors.textMuted}
          />
          <Text style={styles.day}>{label}</Text>
        </Pressable>
        <Pressable
          style={styles.button}
          hitSlop={minHitSlop}
          onPress={onApplyToAll}
          {...a11yBtn(`Appliquer les horaires du ${label} à toute la semaine`)}
        >
          <Icon name="copy" size={14} />
          <Text style={styles.buttonText}>Tout appliquer</Text>
        </Pressable>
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
            <Pressable
              key={slot.key}
              style={styles.button}
              hitSlop={minHitSlop}
              onPress={() => onChange({ ...day, [slot.key]: { ...slot.usual } })}
              {...a11yBtn(`${slot.addLabel} ${label}`)}
            >
              <Icon name="plus" size={14} />
              <Text style={styles.buttonText}>{slot.add}</Text>
            </Pressable>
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
