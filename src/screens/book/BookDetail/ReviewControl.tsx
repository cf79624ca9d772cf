import { Text } from 'react-native';

import { isSet, type User } from '../../../api/auth';
import type { Book } from '../../../api/books';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { PageButton } from '../../../components/buttons/PageButton';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

/** Whoever has read the book may review it; so may those who keep the catalogue. */
export function ReviewControl({ book, user }: { book: Book; user: User | null }) {
  const navigation = useAppNavigation();
  const mayReview =
    isSet(book.has_borrowed_returned) ||
    isSet(user?.is_contributor) ||
    user?.role === 'admin' ||
    user?.role === 'super_admin';
  if (!mayReview) {
    return (
      <Text style={styles.note}>
        Vous devez avoir emprunté et rendu ce livre pour publier une revue.
      </Text>
    );
  }
  return (
    <PageButton
      look="outline"
      icon="feather"
      label="Écrire une revue"
      accessibilityLabel={`Écrire une revue pour "${book.title}"`}
      onPress={() => navigation.navigate('BookReview', { book })}
    />
  );
}

const styles = themedStyles(() => ({
  note: {
    paddingVertical: Spacing.xs,
    color: Colors.textFaint,
    fontFamily: Typography.sans,
    fontSize: 13,
    fontStyle: 'italic',
    lineHeight: 19,
    textAlign: 'center',
  },
}));
