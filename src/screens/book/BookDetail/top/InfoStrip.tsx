/*
 * Sums up a title in four small cards: holder, town, rating and number of loans. Each value is
 * made into text here, with a dash or a zero where the record says nothing, so the strip keeps its
 * four cards whatever is known.
 */
import { View } from 'react-native';

import type { Book } from '../../../../api/books';
import { Icon, type IconName } from '../../../../components/icons/Icon';
import { OneLineText } from '../../../../platform/OneLineText';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';

type Props = Pick<ShownDetail, 'book' | 'copies' | 'uniqueContactableHolders'>;

/** Who has the title, where, how it is liked and how often it was lent. */
export function InfoStrip({ book, copies, uniqueContactableHolders: holders }: Props) {
  // The summary's total wins even when it is 0, because ?? passes on just null and undefined; the
  // number of listed copies comes next.
  const total = copies?.summary?.total ?? copies?.data.length ?? 0;
  // Five copies with two holders read "5 ex. / 2 détent."; with one holder or none the name is
  // shown, without a count.
  const whose =
    holders.length > 1 ? `${total} ex. / ${holders.length} détent.` : holderName(book) || '—';
  // A rating of "4.26" becomes "4.3", and a missing or unreadable one "0.0".
  const rating = (Number(book.rating) || 0).toFixed(1);
  return (
    <View style={styles.strip}>
      <Figure icon="user" label="Chez" value={whose} />
      <Figure icon="map-pin" label="Où" value={book.owner_city || book.city || '—'} />
      <Figure icon="star" label="Note" value={`${rating}/5`} />
      <Figure icon="repeat" label="Éch." value={String(book.borrow_count || 0)} />
    </View>
  );
}

/**
 * Goes from the current holder to the owner; || also skips names that are empty strings.
 */
const holderName = (book: Book) =>
  book.current_holder_name || book.copy_holder_name || book.holder_name || book.owner_name;

/**
 * Read aloud as one phrase, such as "Note : 4.3/5", instead of an icon and two separate texts.
 */
function Figure({ icon, label, value }: { icon: IconName; label: string; value: string }) {
  return (
    <View accessible accessibilityLabel={`${label} : ${value}`} style={styles.card}>
      <Icon name={icon} size={16} color={Colors.gold} />
      <OneLineText numberOfLines={2} style={styles.label}>
        {label}
      </OneLineText>
      <OneLineText numberOfLines={2} style={styles.value}>
        {value}
      </OneLineText>
    </View>
  );
}

/**
 * flex: 1 with minWidth: 0 gives the cards equal widths however long their texts are.
 */
const styles = themedStyles(() => ({
  strip: { flexDirection: 'row', gap: 5 },
  card: {
    flex: 1,
    alignItems: 'center',
    gap: 3,
    minWidth: 0,
    paddingHorizontal: 2,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  label: {
    maxWidth: '100%',
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 11,
    textAlign: 'center',
    textTransform: 'uppercase',
  },
  value: {
    maxWidth: '100%',
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
  },
}));
