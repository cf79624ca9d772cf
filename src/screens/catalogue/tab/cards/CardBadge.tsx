import { Text, View } from 'react-native';

import type { Book } from '../../../../api/books';
import { Icon } from '../../../../feedback/Icon';
import type { Translate } from '../../../../i18n/createTranslate';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../../theme/tokens';
import { bookFacts } from './bookFacts';

/** Whether the book can be borrowed, or why it has left the shelves. */
export function CardBadge({ book, t }: { book: Book; t: Translate }) {
  const { withdrawal, isAvailable } = bookFacts(book);
  if (withdrawal) {
    return (
      <View style={[styles.badge, styles.withdrawn]}>
        <Icon name={withdrawal.icon} size={10} color={Colors.red} />
        <Text numberOfLines={1} style={[styles.text, { color: Colors.red }]}>
          {t(withdrawal.text)}
        </Text>
      </View>
    );
  }
  return (
    <View style={[styles.badge, isAvailable ? styles.available : styles.borrowed]}>
      <Text
        numberOfLines={1}
        style={[styles.text, { color: isAvailable ? Colors.green : Colors.gold }]}
      >
        {t(isAvailable ? 'catalogue.available' : 'catalogue.borrowed')}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 3,
    maxWidth: 80,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: Radius.sm,
  },
  withdrawn: {
    maxWidth: 90,
    borderColor: Colors.dangerBorder,
    backgroundColor: Colors.dangerBg,
  },
  available: { borderColor: Colors.successBorder, backgroundColor: Colors.successBg },
  borrowed: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  text: { flexShrink: 1, fontFamily: Typography.sansBold, fontSize: 11, lineHeight: 14 },
}));
