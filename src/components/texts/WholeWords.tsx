import type { TextProps } from 'react-native';

import { OneLineText } from '../../platform/views/OneLineText';

interface Props extends TextProps {
  /** Members who have left may come without a name. */
  children?: string;
}

const MOST_LINES = 3;

/**
 * Wraps between words, and shrinks rather than break or cut one: for labels in narrow places. There
 * are never more lines than words, since a phone with a line left breaks a long word instead of
 * shrinking it.
 */
export function WholeWords({ children = '', ...props }: Props) {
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
