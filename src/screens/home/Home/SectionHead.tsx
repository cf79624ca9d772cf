import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';

interface Props {
  icon?: IconName;
  title: string;
  /** At the right: a link, a badge. */
  children?: ReactNode;
}

/** Above each part of the home tab. */
export const SectionHead = ({ icon, title, children }: Props) => (
  <View style={styles.row}>
    {icon && <Icon name={icon} size={18} />}
    <Text {...a11yHdr(2)} style={[texts.heading, styles.title]}>
      {title}
    </Text>
    {children}
  </View>
);

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  title: { flex: 1 },
}));
