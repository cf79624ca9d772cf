import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { a11yHdr } from '../../../utils/a11y';

interface Props {
  icon: IconName;
  title: string;
  children: ReactNode;
}

export const PreviewBlock = ({ icon, title, children }: Props) => (
  <View style={layout.stack}>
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
  blockTitle: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
