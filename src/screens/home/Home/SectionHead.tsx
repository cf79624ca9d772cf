import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { a11yHdr } from '../../../platform/a11y';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';

interface Props {
  icon?: IconName;
  title: string;
  children?: ReactNode;
}

export const SectionHead = ({ icon, title, children }: Props) => (
  <View style={layout.row}>
    {icon && <Icon name={icon} size={18} />}
    <Text {...a11yHdr(2)} style={[texts.heading, layout.fill, !!icon && { color: Colors.gold }]}>
      {title}
    </Text>
    {children}
  </View>
);
