import { ScrollView, Text, View } from 'react-native';

import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { titleOf } from './loanFacts';
import type { Failed } from './useBulkExtension';

/** Which of several loans got no more time, and why. */
export function FailedSheet({ failed, onClose }: { failed: Failed[]; onClose: () => void }) {
  const isOpen = failed.length > 0;
  const shown = useLastKnown(isOpen ? failed : undefined) ?? [];
  return (
    <BottomSheet visible={isOpen} title="Non prolongés" maxHeight="70%" closeLabel="Fermer" onClose={onClose}>
      <ScrollView contentContainerStyle={styles.rows}>
        {shown.map(({ loan, reason }) => (
          <View key={loan.borrow_uuid}>
            <Text style={texts.strong}>{titleOf(loan)}</Text>
            <Text style={texts.small}>{loan.member_name}</Text>
            <Text style={texts.error}>{reason}</Text>
          </View>
        ))}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  rows: { gap: Spacing.md, padding: Spacing.md, paddingTop: Spacing.xs, paddingBottom: Spacing.xl },
}));
