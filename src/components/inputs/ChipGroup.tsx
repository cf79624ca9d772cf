import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { FieldLabel } from './FieldLabel';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';

interface Props {
  title: string;
  required?: boolean;
  /** Said where there is nothing to choose from. */
  empty?: string | false;
  children?: ReactNode;
}

export function ChipGroup({ title, required, empty, children }: Props) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.group}>
      <FieldLabel required={required}>{title}</FieldLabel>
      {empty ? <Text style={styles.empty}>{empty}</Text> : <View style={styles.chips}>{children}</View>}
    </View>
  );
}

const styles = themedStyles(() => ({
  group: { gap: Spacing.sm },
  empty: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
}));
