import { Pressable, Text, View } from 'react-native';

import { a11yTab } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import type { Mode } from './form/useIsbnLookUp';

const MODES: [Mode, string][] = [
  ['isbn', 'ISBN'],
  ['manual', 'Manuel'],
];

interface Props {
  mode: Mode;
  onChange: (mode: Mode) => void;
}

export function ModeTabs({ mode, onChange }: Props) {
  return (
    <View accessibilityRole="tablist" style={styles.row}>
      {MODES.map(([key, name]) => (
        <Pressable
          key={key}
          {...a11yTab(`Mode ${name}`, key === mode)}
          onPress={() => onChange(key)}
          style={[styles.tab, key === mode && styles.active]}
        >
          <Text style={[styles.name, key === mode && styles.activeName]}>{name}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    gap: Spacing.xs,
    padding: Spacing.xs,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  tab: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    borderRadius: Radius.sm,
  },
  active: { backgroundColor: Colors.gold },
  name: { color: Colors.textMuted, fontFamily: Typography.sansMedium, fontSize: 14 },
  activeName: { color: Colors.textInverse, fontFamily: Typography.sansBold },
}));
