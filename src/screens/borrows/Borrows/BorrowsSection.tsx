import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { a11yHdr } from '../../../utils/a11y';

interface Props {
  title: string;
  children?: ReactNode;
}

/** One of the page's lists under its name. */
export function BorrowsSection({ title, children }: Props) {
  return (
    <View style={styles.section}>
      <Text {...a11yHdr(2)} style={texts.heading}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: 12 },
}));
