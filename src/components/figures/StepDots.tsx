import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius } from '../../theme/tokens';

interface Props {
  /** Counted from 0. */
  current: number;
  total: number;
}

export function StepDots({ current, total }: Props) {
  const now = current + 1;
  const text = `${now} sur ${total}`;
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`Étape ${text}`}
      aria-valuemin={1}
      aria-valuemax={total}
      aria-valuenow={now}
      aria-valuetext={text}
      style={styles.row}
    >
      {Array.from({ length: total }, (_, index) => (
        <View
          key={index}
          style={[styles.dot, index < current && styles.done, index === current && styles.current]}
        />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 8,
  },
  dot: { width: 8, height: 8, borderRadius: Radius.full, backgroundColor: Colors.borderFaint },
  done: { backgroundColor: Colors.successBg },
  current: { width: 24, backgroundColor: Colors.gold },
}));
