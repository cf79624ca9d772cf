import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

interface Props {
  title: string;
  children?: ReactNode;
}

/** One of the page's lists under its name. */
export function Section({ title, children }: Props) {
  return (
    <View style={styles.section}>
      <Text {...a11yHdr(2)} style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: 12 },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 18, lineHeight: 24 },
}));
