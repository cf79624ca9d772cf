import { Text } from 'react-native';

import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Typography } from '../../../../theme/tokens';

/** Over what is not typed, in the look of the text fields' own labels. */
export function FieldLabel({ children }: { children: string }) {
  return <Text style={styles.label}>{children}</Text>;
}

const styles = themedStyles(() => ({
  label: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
}));
