import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  /** Said where there is nothing to choose from. */
  empty?: string | false;
  children?: ReactNode;
}

export function ChipGroup({ title, empty, children }: Props) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.group}>
      <Text style={styles.title}>{title}</Text>
      {empty ? <Text style={styles.empty}>{empty}</Text> : <View style={styles.chips}>{children}</View>}
    </View>
  );
}

const styles = themedStyles(() => ({
  group: { gap: Spacing.sm },
  // As the kit's fields write theirs.
  title: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
  empty: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
}));
