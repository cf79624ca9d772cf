import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import type { IconName } from '../../../theme/iconName';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  icon?: IconName;
  title: string;
  children: ReactNode;
}

export const SpaceCard = ({ icon, title, children }: Props) => (
  <Card style={styles.card}>
    <View style={layout.row}>
      {icon && <Icon name={icon} size={16} color={Colors.textMuted} />}
      <SectionTitle look="capitals" level={3} style={layout.fill}>
        {title}
      </SectionTitle>
    </View>
    {children}
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: Spacing.md },
}));
