import { Text } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';

interface Props {
  children: string;
  required?: boolean;
}

/** Over what is not typed, in the look of the text fields' own labels. */
export function FieldLabel({ children, required = false }: Props) {
  return (
    <Text style={styles.label}>
      {children}
      {required && <Text style={styles.star}> *</Text>}
    </Text>
  );
}

const styles = themedStyles(() => ({
  label: {
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 11,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
  star: { color: Colors.danger },
}));
