import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  icon?: IconName;
  title: string;
  children: ReactNode;
}

/** One of the cards under "Activité". */
export const SpaceCard = ({ icon, title, children }: Props) => (
  <Card style={styles.card}>
    <View style={styles.head}>
      {icon && <Icon name={icon} size={16} color={Colors.textMuted} />}
      <SectionTitle look="capitals" level={3} style={styles.title}>
        {title}
      </SectionTitle>
    </View>
    {children}
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: Spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  title: { flex: 1 },
}));
