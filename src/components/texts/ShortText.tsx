import { Text, type TextProps } from 'react-native';

import { OneLineText } from '../../platform/views/OneLineText';
import { useHasLargeText } from '../../theme/textSize';

interface Props extends TextProps {
  lines?: number;
  /** Makes its letters smaller before it is cut. */
  shrinks?: boolean;
}

/** A name, a title or the beginning of a text. With large text it takes a line more, rather than be cut. */
export function ShortText({ lines, shrinks = false, ...props }: Props) {
  const hasLargeText = useHasLargeText();
  const Kind = shrinks ? OneLineText : Text;
  return <Kind {...props} numberOfLines={lines && hasLargeText ? lines + 1 : lines} />;
}
