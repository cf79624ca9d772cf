import { Text } from 'react-native';

import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

/** Over what is not typed, in the look of the text fields' own labels. */
export function FieldLabel({ children }: { children: string }) {
  return (
    <Text style={styles.label}>
      {children}
      <Text style={styles.star}> *</Text>
    </Text>
  );
}

const styles = themedStyles(() => ({
  label: {
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 1,
    textTransform: 'uppercase',
    color: Colors.textMuted,
  },
  star: { color: Colors.danger },
}));
