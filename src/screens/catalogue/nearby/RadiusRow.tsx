import { Text, View } from 'react-native';

import { Chip } from '../../../components/inputs/Chip';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { RADII, type Radius } from './useNearbyCopies';

interface Props {
  radius: Radius;
  onChoose: (radius: Radius) => void;
}

export function RadiusRow({ radius, onChoose }: Props) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>Rayon :</Text>
      {RADII.map((choice) => (
        <Chip
          key={choice}
          label={`${choice} km`}
          accessibilityLabel={`Rayon ${choice} km`}
          active={choice === radius}
          onPress={() => onChoose(choice)}
          style={[styles.chip, choice !== radius && styles.idle]}
        />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
  },
  label: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  chip: { flex: 1, paddingHorizontal: 2 },
  idle: { backgroundColor: Colors.bgCard },
}));
