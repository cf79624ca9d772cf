import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';

/** Who of several holds the copies. */
export function ChoiceBox({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{title}</Text>
      {children}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bg,
  },
  title: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
}));
