import type { ReactNode } from 'react';
import { View } from 'react-native';

import { SectionTitle } from '../../../components/texts/SectionTitle';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';

interface Props {
  title: string;
  end?: ReactNode;
  children: ReactNode;
}

export const LoanBlock = ({ title, end, children }: Props) => (
  <View style={styles.block}>
    <View style={styles.head}>
      <SectionTitle look="capitals" level={3} style={layout.fill}>
        {title}
      </SectionTitle>
      {end}
    </View>
    {children}
  </View>
);

const styles = themedStyles(() => ({
  block: {
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
}));
