import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

/** A labelled text of a status page. */
export function Section({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.text}>{children}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.xs },
  label: {
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    lineHeight: 16,
    letterSpacing: 1,
    textTransform: 'uppercase',
    color: Colors.textMuted,
  },
  text: { fontFamily: Typography.sans, fontSize: 15, lineHeight: 22, color: Colors.text },
}));
