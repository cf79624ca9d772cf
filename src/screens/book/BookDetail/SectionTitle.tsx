import { Text } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

export function SectionTitle({ children }: { children: string }) {
  return (
    <Text {...a11yHdr(2)} maxFontSizeMultiplier={1.4} style={styles.title}>
      {children}
    </Text>
  );
}

const styles = themedStyles(() => ({
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17, lineHeight: 24 },
}));
