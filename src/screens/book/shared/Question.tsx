import type { ReactNode } from 'react';
import { Text, View, type ViewStyle } from 'react-native';

import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  title: string;
  /** What screen readers call the answers, of which one is chosen. */
  answersLabel?: string;
  answersStyle?: ViewStyle;
  /** What helps to answer. */
  hint?: string | false;
  children?: ReactNode;
}

/** One of the questions that a sheet asks, with its answers. */
export const Question = ({ title, answersLabel, answersStyle, hint, children }: Props) => (
  <View style={styles.question}>
    <Text style={texts.medium}>{title}</Text>
    <View
      role={answersLabel ? 'radiogroup' : undefined}
      accessibilityLabel={answersLabel}
      style={[styles.question, answersStyle]}
    >
      {children}
    </View>
    {hint ? <Text style={texts.small}>{hint}</Text> : null}
  </View>
);

const styles = themedStyles(() => ({
  question: { gap: Spacing.sm },
}));
