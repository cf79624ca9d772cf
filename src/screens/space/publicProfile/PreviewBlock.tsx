import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { a11yHdr } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';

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
