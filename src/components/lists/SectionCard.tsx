import type { ReactNode, Ref } from 'react';
import { Text, View } from 'react-native';

import { a11yHdr } from '../../platform/a11y';
import type { IconName } from '../../theme/iconName';
import { layout, texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { Icon } from '../icons/Icon';
import { Card } from './Card';

interface Props {
  icon?: IconName;
  title: string;
  isDanger?: boolean;
  ref?: Ref<View>;
  children?: ReactNode;
}

export const SectionCard = ({ icon, title, isDanger = false, ref, children }: Props) => (
  <View ref={ref} collapsable={false}>
    <Card style={styles.card}>
      <View style={layout.row}>
        {icon && <Icon name={icon} size={18} color={isDanger ? Colors.danger : Colors.gold} />}
        <Text
          {...a11yHdr(2)}
          style={[texts.heading, layout.fill, isDanger && { color: Colors.danger }]}
        >
          {title}
        </Text>
      </View>
      {children}
    </Card>
  </View>
);

const styles = themedStyles(() => ({
  card: { gap: 12 },
}));
