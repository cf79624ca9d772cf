import { Pressable, Text, View } from 'react-native';

import { isSet } from '../../../api/auth';
import type { Review } from '../../../api/reviews';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Stars } from '../../../components/figures/Stars';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHidden } from '../../../utils/a11y';
import { timeAgo } from '../../../utils/timeAgo';
import { NewRibbon } from './NewRibbon';

interface Props {
  review: Review;
  isFollowed: boolean;
}

/** A review of the community; its author's face leads to them. */
export function HomeReview({ review, isFollowed }: Props) {
  const navigation = useAppNavigation();
  const { uuid, author_uuid: author, created_at: createdAt } = review;
  const name = review.author_name || 'Anonyme';
  const isContributor =
    isSet(review.author_is_contributor) ||
    review.author_role === 'contributor' ||
    review.author_role === 'super_admin';
  const book = review.book_title || review.ext_title;
  const writer = review.book_author || review.ext_author;
  return (
    <View style={styles.card}>
      {/* The button lies under what it shows, so that the face stands beside it and not inside. */}
      <Pressable
        {...a11yBtn(`Critique de ${review.author_name || 'un membre'}`)}
        onPress={() => navigation.navigate('ReviewDetail', { reviewUuid: uuid })}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      />
      <View style={styles.row}>
        <Avatar
          uri={review.author_avatar}
          name={name}
          size={32}
          userUuid={author}
          onPress={author ? () => navigation.navigate('UserProfile', { userUuid: author }) : undefined}
        />
        <View {...a11yHidden} style={[styles.words, styles.shown]}>
          <View style={styles.row}>
            <Text numberOfLines={1} style={[texts.strong, styles.name]}>
              {name}
            </Text>
            {isContributor && <Icon name="award" size={14} />}
            {isFollowed && <StatusBadge icon="user-check" label="Suivi" variant="gold" />}
          </View>
          {book ? (
            <Text numberOfLines={1} style={texts.small}>
              {writer ? `${book} — ${writer}` : book}
            </Text>
          ) : null}
        </View>
      </View>
      <View {...a11yHidden} style={[styles.texts, styles.shown]}>
        <Text numberOfLines={1} style={texts.medium}>
          {review.title || 'Sans titre'}
        </Text>
        <Text numberOfLines={2} style={texts.small}>
          {review.body}
        </Text>
        <View style={styles.row}>
          {createdAt ? <Text style={texts.fine}>{timeAgo(createdAt, 'review')}</Text> : null}
          <Icon name="heart" size={12} color={Colors.red} />
          <Text style={texts.fine}>{review.likes_count ?? 0}</Text>
          <Icon name="message-circle" size={12} color={Colors.textMuted} />
          <Text style={[texts.fine, styles.words]}>{review.comments_count ?? 0}</Text>
          <Stars rating={review.rating} size={12} />
        </View>
      </View>
      <NewRibbon createdAt={createdAt} />
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    overflow: 'hidden',
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
  },
  button: { position: 'absolute', inset: 0 },
  pressed: { backgroundColor: Colors.bgInput },
  shown: { pointerEvents: 'none' },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  words: { flex: 1 },
  name: { flexShrink: 1 },
  texts: { gap: 2 },
}));
