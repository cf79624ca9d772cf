import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { reviews, type Review } from '../../../api/reviews';
import { CoverImage } from '../../../components/book/CoverImage';
import { Touch } from '../../../components/buttons/Touch';
import { Stars } from '../../../components/figures/Stars';
import { Icon } from '../../../components/icons/Icon';
import { Avatar } from '../../../components/members/Avatar';
import { ShortText } from '../../../components/texts/ShortText';
import { useToggle } from '../../../hooks/useToggle';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { messageOr, type ReviewRecord } from './useReview';

const withLike = (review: Review, isLiked: boolean): Review => {
  const added = Number(isLiked) - Number(!!review.my_liked);
  return { ...review, my_liked: isLiked, likes_count: (review.likes_count ?? 0) + added };
};

/** `useToggle` tells hearts apart by a key: a review has only one. */
const LIKE = '';

function useLike(review: Review, { uuid, answer, keep }: ReviewRecord) {
  return useToggle({
    said: () => !!review.my_liked,
    saidAt: answer,
    send: async (_, wanted) => {
      const reply = await reviews.like(uuid, wanted === true);
      if (reply.success) keep((now) => withLike(now, wanted === true));
      return reply;
    },
    failure: messageOr('Erreur lors du like.', 'Erreur réseau. Vérifiez votre connexion.'),
  });
}

interface Props {
  review: Review;
  record: ReviewRecord;
  onShowComments?: () => void;
}

export function FullReview({ review, record, onShowComments }: Props) {
  const like = useLike(review, record);
  const isLiked = like.isOn(LIKE);
  const isLiking = like.isSending(LIKE);
  const { title, body, comments_count: comments = 0 } = review;
  const { likes_count: likes } = withLike(review, isLiked);
  return (
    <View>
      <BookBand review={review} />
      <View style={styles.content}>
        <AuthorLine review={review} />
        {title ? (
          <Text {...a11yHdr(2)} style={texts.title}>
            {title}
          </Text>
        ) : null}
        {body ? <Text style={texts.body}>{body}</Text> : null}
        <View style={styles.stats}>
          <Touch
            label={isLiked ? 'Ne plus aimer cette revue' : 'Aimer cette revue'}
            disabled={isLiking}
            onPress={() => like.toggle(LIKE)}
            style={[layout.tap, styles.stat, isLiking && styles.dimmed]}
          >
            <Icon
              name="heart"
              size={18}
              color={isLiked ? Colors.red : Colors.textMuted}
              fill={isLiked ? Colors.red : 'none'}
            />
            <Text style={[texts.small, isLiked && styles.liked]}>{likes}</Text>
          </Touch>
          <Touch
            label="Aller aux commentaires"
            disabled={!onShowComments}
            onPress={onShowComments}
            style={[layout.tap, styles.stat]}
          >
            <Icon name="message-circle" size={18} color={Colors.textMuted} />
            <Text style={texts.small}>{counted(comments, 'commentaire')}</Text>
          </Touch>
        </View>
        <View style={styles.divider} />
        <Text {...a11yHdr(2)} style={texts.heading}>
          Commentaires
        </Text>
      </View>
    </View>
  );
}

const isAddress = (cover?: string | null) => !!cover?.startsWith('http');

function BookBand({ review }: { review: Review }) {
  const title = review.book_title ?? review.ext_title ?? 'Livre non précisé';
  const author = review.book_author ?? review.ext_author;
  const genre = review.ext_genre ?? review.book_genre;
  const cover = review.ext_cover_url;
  const outside = review.book_cover_external || (isAddress(cover) ? cover : null);
  const stored = review.book_cover || (isAddress(cover) ? null : cover);
  return (
    <View>
      <CoverImage
        cover={{ cover_external: outside, cover_url: stored }}
        iconSize={40}
        accessibilityLabel={`Couverture du livre ${title}`}
        style={[styles.cover, !outside && !stored && styles.bare]}
      />
      <View style={styles.veil}>
        <ShortText lines={2} maxFontSizeMultiplier={1.4} style={[texts.title, styles.onVeil]}>
          {title}
        </ShortText>
        {author ? (
          <ShortText lines={1} maxFontSizeMultiplier={1.4} style={[texts.small, styles.onVeil]}>
            {author}
          </ShortText>
        ) : null}
        {genre ? (
          <ShortText lines={1} maxFontSizeMultiplier={1.4} style={[texts.fine, styles.genre]}>
            {genre}
          </ShortText>
        ) : null}
      </View>
    </View>
  );
}

function AuthorLine({ review }: { review: Review }) {
  const navigation = useNavigation();
  const { author_uuid: userUuid, rating, created_at: written } = review;
  const name = review.author_name || 'Anonyme';
  return (
    <Touch
      label={`Voir le profil de ${name}`}
      disabled={!userUuid}
      onPress={() => {
        if (userUuid) navigation.navigate('UserProfile', { userUuid });
      }}
      style={styles.author}
    >
      <Avatar uri={review.author_avatar} name={name} userUuid={userUuid} size={36} />
      <View style={layout.fill}>
        <View style={styles.names}>
          <Text style={texts.strong}>{name}</Text>
          {rating ? (
            <View style={styles.rating}>
              <Stars rating={rating} size={14} />
              <Text style={texts.fine}>{`${rating}/5`}</Text>
            </View>
          ) : null}
        </View>
        <Text style={texts.fine}>{formatDate(written, { weekday: undefined })}</Text>
      </View>
    </Touch>
  );
}

const styles = themedStyles(() => ({
  cover: { height: 200 },
  bare: { paddingBottom: 110 },
  veil: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    minHeight: 110,
    justifyContent: 'flex-end',
    paddingVertical: 12,
    paddingHorizontal: Spacing.md,
    backgroundColor: 'rgba(0,0,0,0.8)',
    pointerEvents: 'none',
  },
  onVeil: { color: '#fff' },
  // The palettes' own gold is too dark to be read on the veil.
  genre: { color: '#F0D9A8' },
  content: { gap: 12, padding: Spacing.md },
  author: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  names: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.sm },
  rating: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  stats: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.lg },
  stat: { flexDirection: 'row', gap: 6 },
  liked: { color: Colors.red, fontFamily: Typography.sansBold },
  dimmed: { opacity: 0.5 },
  divider: { height: 1, backgroundColor: Colors.borderFaint },
}));
