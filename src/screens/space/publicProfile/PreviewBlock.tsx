import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';

interface Props {
  icon: IconName;
  title: string;
  children: ReactNode;
}

export const PreviewBlock = ({ icon, title, children }: Props) => (
  <View style={styles.block}>
    <View style={styles.blockTitle}>
      <Icon name={icon} size={14} />
      <Text {...a11yHdr(2)} style={texts.label}>
        {title}
      </Text>
    </View>
    {children}
  </View>
);

const styles = themedStyles(() => ({
  block: { gap: Spacing.sm },
  blockTitle: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
