import { View } from 'react-native';

import type { CycleDay } from '../../../api/riddles';
import { a11yHidden } from '../../../platform/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

const DAYS = Array.from({ length: 10 }, (_, index) => index + 1);

interface Props {
  streak: number;
  days: CycleDay[];
}

export function CycleBar({ streak, days }: Props) {
  const colorOf = (day: number) => {
    const status = days.find((each) => each.day_in_cycle === day)?.status;
    if (status === 'won') return Colors.green;
    if (status === 'lost') return Colors.red;
    return day === streak ? Colors.info : Colors.borderFaint;
  };
  return (
    <View {...a11yHidden} style={styles.row}>
      {DAYS.map((day) => (
        <View key={day} style={[styles.dot, { backgroundColor: colorOf(day) }]} />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  dot: { width: 14, height: 14, borderRadius: 7 },
}));
