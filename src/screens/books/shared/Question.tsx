import type { ReactNode } from 'react';
import { Text, View, type ViewStyle } from 'react-native';

import { layout, texts } from '../../../theme/texts';

interface Props {
  title: string;
  /** Makes the answers a radio group with this name. */
  answersLabel?: string;
  answersStyle?: ViewStyle;
  hint?: string | false;
  children?: ReactNode;
}

export const Question = ({ title, answersLabel, answersStyle, hint, children }: Props) => (
  <View style={layout.stack}>
    <Text style={texts.medium}>{title}</Text>
    <View
      role={answersLabel ? 'radiogroup' : undefined}
      accessibilityLabel={answersLabel}
      style={[layout.stack, answersStyle]}
    >
      {children}
    </View>
    {hint ? <Text style={texts.small}>{hint}</Text> : null}
  </View>
);
