import { View, type ViewProps } from 'react-native';

import { useTextSize } from '../../theme/textSize';

/** As wide as the longest usual names, such as "Razafimandimby". */
const LONG_NAME = 123;

/** Takes the rest of a row that wraps. With large text, what stands beside it moves below rather than break a name. */
export function Roomy({ style, ...props }: ViewProps) {
  const minWidth = LONG_NAME * useTextSize();
  return (
    <View {...props} style={[{ flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth }, style]} />
  );
}
