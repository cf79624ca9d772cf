import { Text, View, type DimensionValue } from 'react-native';

import type { Palette } from '../../../theme/palettes';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  width: DimensionValue;
  color: Exclude<keyof Palette, 'statusBar'>;
  label?: string;
}

export function StrengthBar({ width, color, label }: Props) {
  return (
    <View style={styles.strength}>
      <View style={styles.track}>
        <View style={[styles.bar, { width, backgroundColor: Colors[color] }]} />
      </View>
      {label ? <Text style={[texts.medium, { color: Colors[color] }]}>{label}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  strength: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginTop: -Spacing.sm,
    marginBottom: Spacing.md,
  },
  track: { flex: 1, height: 4, borderRadius: 2, backgroundColor: Colors.bgCardDeep },
  bar: { height: 4, borderRadius: 2 },
}));
