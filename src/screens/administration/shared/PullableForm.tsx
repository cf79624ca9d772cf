import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { RefreshControl } from '../../../platform/RefreshControl';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';

interface Props {
  isRefreshing: boolean;
  onRefresh: () => void;
  /** Between the parts of the page. */
  gap?: number;
  children: ReactNode;
}

/** What is read and changed in one place: it can be pulled, and makes room for the keyboard. */
export function PullableForm({ isRefreshing, onRefresh, gap = Spacing.lg, children }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView behavior="padding" style={layout.fill}>
      <ScrollView
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={onRefresh} />}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { gap, paddingBottom: Spacing.xl + bottom }]}
      >
        {children}
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = themedStyles(() => ({
  content: { padding: Spacing.md },
}));
