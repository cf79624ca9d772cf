import type { ReactNode } from 'react';
import { View } from 'react-native';

import { SectionTitle } from '../../../components/texts/SectionTitle';
import { themedStyles } from '../../../theme/themedStyles';

interface Props {
  title: string;
  children?: ReactNode;
}

export const BorrowsSection = ({ title, children }: Props) => (
  <View style={styles.section}>
    <SectionTitle>{title}</SectionTitle>
    {children}
  </View>
);

const styles = themedStyles(() => ({
  section: { gap: 12 },
}));
