import { Text, View } from 'react-native';

import type { Review } from '../../../api/reviews';
import { CoverImage } from '../../../components/book/CoverImage';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { longPress } from '../../../platform/input/longPress';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { timeAgo } from '../../../utils/timeAgo';

interface Props {
  review: Review;
  onOpen: () => void;
  onOpenAuthor: () => void;
  onDelete?: () => void;
  isDeleting: boolean;
}

export function starsOf(rating?: number | null): string {
  const count = Math.max(0, Math.min(5, Math.round(Number(rating) || 0)));
  return count > 0 ? '★'.repeat(count) + '☆'.repeat(5 - count) : '';
}

/** Without a handler, phones take a long press for a tap. */
const IGNORE_LONG_PRESS = { onLongPress: () => undefined };

const isContributor = ({ author_is_contributor, author_role }: Review) =>
  !!author_is_contributor || author_role === 'contributor' || author_role === 'super_admin';

export function ReviewCard({ review, onOpen, onOpenAuthor, onDelete, isDeleting }: Props) {
  const { title, body, created_at: publishedAt, comments_count: comments = 0 } = review;
  const stars = starsOf(review.rating);
  const bookTitle = review.book_title || review.ext_title || '';
  const author = review.author_name || 'Anonyme';
  const ago = useTimed((now) => timeAgo(publishedAt, now, 'review'));
  return (
    <Card style={[styles.card, isDeleting && styles.deleting]}>
      <Touch
        label={`Lire la revue ${title ?? ''}`}
        {...(onDelete ? longPress('Supprimer la revue', onDelete) : IGNORE_LONG_PRESS)}
        delayLongPress={450}
        onPress={onOpen}
        style={styles.main}
      >
        <CoverImage
          cover={{
            cover_external: review.book_cover_external,
            cover_url: review.ext_cover_url || review.book_cover,
          }}
          accessibilityLabel={`Couverture du livre ${bookTitle}`}
          style={styles.cover}
        />
        <View style={styles.texts}>
          <View style={styles.line}>
            {stars ? <Text style={styles.stars}>{stars}</Text> : null}
            {ago ? <Text style={[texts.fine, layout.shrink]}>{ago}</Text> : null}
            {isContributor(review) && (
              <Icon name="award" size={16} accessibilityLabel="Contributeur" style={styles.end} />
            )}
          </View>
          <ShortText lines={2} style={texts.strong}>
            {title}
          </ShortText>
          {body ? (
            <Text numberOfLines={3} style={texts.small}>
              {body}
            </Text>
          ) : null}
        </View>
      </Touch>
      <View style={styles.line}>
        <Avatar
          size={24}
          uri={review.author_avatar}
          name={author}
          onPress={review.author_uuid ? onOpenAuthor : undefined}
        />
        <ShortText lines={1} style={[texts.fine, styles.author]}>
          {author}
        </ShortText>
        {bookTitle ? (
          <View style={[styles.line, styles.book]}>
            <Icon
              name={review.book_title ? 'book-open' : 'book'}
              size={12}
              color={Colors.textMuted}
            />
            <ShortText lines={1} style={[texts.fine, layout.shrink]}>
              {bookTitle}
            </ShortText>
          </View>
        ) : null}
      </View>
      <Counters comments={comments} likes={review.likes_count ?? 0} />
    </Card>
  );
}

function Counters({ comments, likes }: { comments: number; likes: number }) {
  if (comments <= 0 && likes <= 0) return null;
  return (
    <View style={[styles.line, styles.counters]}>
      {comments > 0 && (
        <View style={styles.line}>
          <Icon name="message-circle" size={13} color={Colors.textMuted} />
          <Text style={texts.fine}>{counted(comments, 'commentaire')}</Text>
        </View>
      )}
      {likes > 0 && (
        <View style={styles.line}>
          <Icon name="heart" size={13} color={Colors.red} fill={Colors.red} />
          <Text style={texts.fine}>{likes}</Text>
        </View>
      )}
    </View>
  );
}

export const ReviewCardPlaceholder = () => (
  <Card style={[styles.card, styles.main]}>
    <SkeletonBlock width={56} height={84} borderRadius={6} />
    <View style={[styles.texts, styles.placeholder]}>
      <SkeletonBlock width="45%" height={12} />
      <SkeletonBlock width="85%" height={15} />
      <SkeletonBlock width="95%" height={12} />
      <SkeletonBlock width="60%" height={12} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, padding: 12 },
  deleting: { opacity: 0.5 },
  main: { flexDirection: 'row', gap: 12 },
  cover: { width: 56, height: 84, borderRadius: 6 },
  texts: { flex: 1, gap: 3 },
  placeholder: { gap: 10, paddingVertical: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  end: { marginLeft: 'auto' },
  stars: { color: Colors.gold, fontSize: 13, lineHeight: 17, letterSpacing: 1 },
  author: { flexShrink: 1, color: Colors.text },
  book: { flex: 1, justifyContent: 'flex-end', minWidth: '40%' },
  counters: { gap: Spacing.md },
}));
