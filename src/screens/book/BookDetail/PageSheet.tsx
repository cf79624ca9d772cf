import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

interface Props {
  visible: boolean;
  title: string;
  /** Under the header, where the sheet is about the title itself. */
  bookTitle?: string;
  onClose: () => void;
  /** What follows the sheet starts here. */
  onClosed?: () => void;
  children: ReactNode;
}

/** Where the system reports no room of its own at the bottom. */
const USUAL_INSET = 34;

/** The sheets of the page: as tall as what they hold, with their own way out at the end. */
export function PageSheet({ bookTitle, children, ...sheet }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <BottomSheet holdsList {...sheet} maxHeight="90%" showCloseBtn={false}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.body, { paddingBottom: 40 + (bottom || USUAL_INSET) }]}
      >
        {bookTitle ? (
          <View style={styles.book}>
            <Icon name="book-open" size={16} color={Colors.textMuted} />
            <Text style={styles.bookTitle}>{bookTitle}</Text>
          </View>
        ) : null}
        {children}
      </ScrollView>
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  body: { gap: Spacing.md, paddingTop: Spacing.xs, paddingHorizontal: Spacing.md },
  book: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  bookTitle: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sansMedium,
    fontSize: 14,
    lineHeight: 20,
  },
}));
