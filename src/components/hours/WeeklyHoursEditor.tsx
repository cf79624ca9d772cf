import { StyleSheet, Text, View } from 'react-native';

import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import {
  DAY_LABELS,
  buildTypedSchedule,
  leaveFields,
  type DayHours,
  type WeekHours,
} from '../../utils/openingHours';
import { Icon } from '../icons/Icon';
import { DayHoursCard } from './DayHoursCard';

interface Props {
  schedule: WeekHours;
  onChange: (schedule: WeekHours) => void;
}

export function WeeklyHoursEditor({ schedule, onChange }: Props) {
  const { str, error } = buildTypedSchedule(schedule);
  const changeDay = (index: number, changed: DayHours) =>
    onChange(schedule.map((day, i) => (i === index ? changed : day)));

  return (
    <View style={layout.stack}>
      {schedule.map((day, index) => {
        const label = DAY_LABELS[index] ?? '';
        return (
          <DayHoursCard
            key={label}
            label={label}
            day={day}
            invalid={label === error}
            onChange={(changed) => changeDay(index, changed)}
            onApplyToAll={() => onChange(schedule.map(() => leaveFields(day)))}
          />
        );
      })}
      <View style={styles.preview}>
        <Icon name="clock" size={16} color={error ? Colors.orange : Colors.gold} />
        <Text style={[styles.previewText, error && styles.previewError]} numberOfLines={3}>
          {error
            ? `Horaires du ${error} incomplets ou invalides (au moins un créneau, fin après le début).`
            : `Aperçu : ${str}`}
        </Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  preview: {
    flexDirection: 'row',
    gap: Spacing.sm,
    padding: 12,
    borderRadius: Radius.md,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: Colors.border,
    backgroundColor: Colors.goldCard,
  },
  previewText: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: Typography.fontSize.sm,
    lineHeight: Typography.fontSize.sm * Typography.lineHeight.normal,
  },
  previewError: { color: Colors.orange },
}));
