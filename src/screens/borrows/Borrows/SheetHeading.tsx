import { Text } from 'react-native';

import { a11yHdr } from '../../../utils/a11y';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

/** Names a part of the sheet. */
export const SheetHeading = ({ children }: { children: string }) => (
  <Text {...a11yHdr(2)} style={styles.heading}>
    {children}
  </Text>
);

const styles = themedStyles(() => ({
  heading: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 21 },
}));
