import type { ReactNode, Ref } from 'react';
import type { ScrollView } from 'react-native';

import { Button } from '../../../../components/buttons/Button';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';
import { SalonSheet } from '../../shared/SalonSheet';

interface Props {
  title: string;
  sheet: { isOpen: boolean; isSending: boolean; close: () => void };
  action: { label: string; accessibilityLabel: string; onPress: () => unknown };
  isComplete: boolean;
  children: ReactNode;
  scroller?: Ref<ScrollView>;
}

export const WritingSheet = ({ title, sheet, action, isComplete, children, scroller }: Props) => (
  <SalonSheet
    title={title}
    visible={sheet.isOpen}
    locked={sheet.isSending}
    keepsText
    onClose={sheet.close}
    scroller={scroller}
    bodyStyle={styles.fields}
    footer={<Button {...action} disabled={!isComplete} loading={sheet.isSending} />}
  >
    {children}
  </SalonSheet>
);

const styles = themedStyles(() => ({
  // Each field keeps its own distance to the next.
  fields: { gap: 0, paddingTop: Spacing.sm, paddingBottom: 0 },
}));
