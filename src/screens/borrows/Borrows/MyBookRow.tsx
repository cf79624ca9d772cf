import { memo } from 'react';
import { Pressable, Text, View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Book } from '../../../api/books';
import { Badge } from '../../../components/notices/Badge';
import { CoverImage } from '../../../components/book/CoverImage';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { a11yBtn } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import type { Translate } from '../../../i18n/createTranslate';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';

interface Props {
  b: Book;
  /** How many members wait for this one to hand the book over. */
  incomingCount: number;
  t: Translate;
  onOpen: (book: Book) => void;
}

/**
 * A book that the member holds. Hundreds may answer a search, which draws the page at each key
 * typed: a row draws again only when its own props change.
 */
export const MyBookRow = memo(function MyBookRow({ b, incomingCount, t, onOpen }: Props) {
  const isAsked = incomingCount > 0;
  const s = incomingCount > 1 ? 's' : '';
  return (
    <Pressable
      {...a11yBtn(`Details de ${b.title}${isAsked ? ' — demande de remise en attente' : ''}`)}
      onPress={() => onOpen(b)}
      style={({ pressed }) => [
        styles.row,
        b.withdrawal_status ? styles.withdrawn : null,
        isAsked && styles.asked,
        pressed && styles.pressed,
      ]}
    >
      <CoverImage
        coverUrl={b.cover_url}
        coverExternal={b.cover_external}
        iconSize={16}
        style={styles.cover}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {b.title}
        </Text>
        {b.author ? (
          <Text numberOfLines={1} style={styles.author}>
            {b.author}
          </Text>
        ) : null}
        {isAsked && (
          <View style={styles.requests}>
            <Icon name="alert-circle" size={12} color={Colors.gold} />
            <Text style={styles.count}>{`${incomingCount} demande${s} de remise`}</Text>
          </View>
        )}
      </View>
      <View>
        <StateBadge book={b} isAsked={isAsked} t={t} />
      </View>
    </Pressable>
  );
});

function StateBadge({ book, isAsked, t }: { book: Book; isAsked: boolean; t: Translate }) {
  if (isAsked) return <StatusBadge variant="gold" icon="send" label="A remettre" />;
  if (book.withdrawal_status) return <StatusBadge variant="danger" icon="archive" label="Retire" />;
  const isFree = isSet(book.is_available);
  return (
    <Badge label={t(isFree ? 'catalogue.available' : 'catalogue.borrowed')} available={isFree} />
  );
}

const styles = themedStyles(() => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 10,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  withdrawn: { borderColor: Colors.redBorder, opacity: 0.8 },
  asked: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  cover: { width: 36, height: 52, borderRadius: 4 },
  texts: { flex: 1, gap: 2 },
  title: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
  requests: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  count: { flex: 1, color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 12 },
}));
