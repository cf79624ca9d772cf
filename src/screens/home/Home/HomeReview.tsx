import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Review } from '../../../api/reviews';
import { Touch } from '../../../components/buttons/Touch';
import { Stars } from '../../../components/figures/Stars';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHidden } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { timeAgo } from '../../../utils/timeAgo';
import { NewRibbon } from './NewRibbon';

interface Props {
  review: Review;
  isFollowed: boolean;
}

export function HomeReview({ review, isFollowed }: Props) {
  const navigation = useNavigation();
  const { uuid, author_uuid: author, created_at: createdAt } = review;
  const name = review.author_name || 'Anonyme';
  const isContributor =
    !!review.author_is_contributor ||
    review.author_role === 'contributor' ||
    review.author_role === 'super_admin';
  const book = review.book_title || review.ext_title;
  const writer = review.book_author || review.ext_author;
  const ago = useTimed((now) => timeAgo(createdAt, now, 'review'));
  return (
    <View style={styles.card}>
      {/* Lies under the card's contents: the avatar is a button too, and must not be inside another. */}
      <Touch
        label={`Critique de ${review.author_name || 'un membre'}`}
        onPress={() => navigation.navigate('ReviewDetail', { reviewUuid: uuid })}
        pressedStyle={styles.pressed}
        style={layout.cover}
      />
      <View style={layout.row}>
        <Avatar
          uri={review.author_avatar}
          name={name}
          size={32}
          userUuid={author}
          onPress={
            author ? () => navigation.navigate('UserProfile', { userUuid: author }) : undefined
          }
        />
        <View {...a11yHidden} style={[layout.fill, styles.shown]}>
          <View style={layout.row}>
            <ShortText lines={1} style={[texts.strong, layout.shrink]}>
              {name}
            </ShortText>
            {isContributor && <StatusBadge icon="award" label="" variant="gold" />}
            {isFollowed && <StatusBadge icon="user-check" label="Suivi" variant="gold" />}
          </View>
          {book ? (
            <ShortText lines={1} style={texts.small}>
              {writer ? `${book} — ${writer}` : book}
            </ShortText>
          ) : null}
        </View>
      </View>
      <View {...a11yHidden} style={[styles.texts, styles.shown]}>
        <ShortText lines={1} style={texts.medium}>
          {review.title || 'Sans titre'}
        </ShortText>
        <ShortText lines={2} style={texts.small}>
          {review.body}
        </ShortText>
        <View style={layout.row}>
          {ago ? <Text style={texts.fine}>{ago}</Text> : null}
          <Icon name="heart" size={12} color={Colors.red} />
          <Text style={texts.fine}>{review.likes_count ?? 0}</Text>
          <Icon name="message-circle" size={12} color={Colors.textMuted} />
          <Text style={[texts.fine, layout.fill]}>{review.comments_count ?? 0}</Text>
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
  pressed: { backgroundColor: Colors.bgInput },
  shown: { pointerEvents: 'none' },
  texts: { gap: 2 },
}));
