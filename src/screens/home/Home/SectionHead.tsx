import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { layout, texts } from '../../../theme/texts';
import { a11yHdr } from '../../../utils/a11y';

interface Props {
  icon?: IconName;
  title: string;
  /** At the right: a link, a badge. */
  children?: ReactNode;
}

export const SectionHead = ({ icon, title, children }: Props) => (
  <View style={layout.row}>
    {icon && <Icon name={icon} size={18} />}
    <Text {...a11yHdr(2)} style={[texts.heading, layout.fill]}>
      {title}
    </Text>
    {children}
  </View>
);
