import type { TextProps } from 'react-native';

import { OneLineText } from '../../platform/views/OneLineText';

interface Props extends TextProps {
  children: string;
}

const MOST_LINES = 3;

/**
 * A short text that wraps between its words, and gets smaller where a word would be broken or cut:
 * for labels in narrow places. A phone breaks a long word rather than make it smaller, as long as
 * there is a line left: so there are no more lines than words.
 */
export function WholeWords({ children, ...props }: Props) {
  const words = children.trim().split(/\s+/).length;
  return (
    <OneLineText
      numberOfLines={Math.min(words, MOST_LINES)}
      maxFontSizeMultiplier={1.6}
      minimumFontScale={0.6}
      {...props}
    >
      {children}
    </OneLineText>
  );
}
