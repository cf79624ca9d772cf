import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  /** What helps to answer. */
  hint?: string | false;
  children?: ReactNode;
}

/** One of the questions that a sheet asks, with its answers. */
export function Question({ title, hint, children }: Props) {
  return (
    <View style={styles.question}>
      <Text style={styles.title}>{title}</Text>
      {children}
      {hint ? <Text style={styles.hint}>{hint}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  question: { gap: Spacing.sm },
  title: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14 },
  hint: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
}));
