import { Text } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

export function Heading({ children }: { children: string }) {
  return (
    <Text {...a11yHdr(2)} style={styles.heading}>
      {children}
    </Text>
  );
}

const styles = themedStyles(() => ({
  heading: {
    marginBottom: Spacing.sm,
    color: Colors.textMuted,
    fontFamily: Typography.sansBold,
    fontSize: 12,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
}));
