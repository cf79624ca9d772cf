import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Review } from '../../../api/reviews';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { ShortText } from '../../../components/texts/ShortText';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';

const STARS = [1, 2, 3, 4, 5];

export function ReviewCardItem({ review }: { review: Review }) {
  const navigation = useNavigation();
  const author = review.author_name || 'Anonyme';
  return (
    <Card
      accessibilityLabel={`Lire la critique « ${review.title} » par ${author}`}
      onPress={() => navigation.navigate('ReviewDetail', { reviewUuid: review.uuid })}
      style={styles.card}
    >
      <View style={[styles.row, styles.apart]}>
        <ShortText lines={1} style={[texts.medium, texts.bold, layout.fill]}>
          {review.title}
        </ShortText>
        <View style={styles.stars}>
          {STARS.map((star) => (
            <Icon
              key={star}
              name="star"
              size={13}
              color={Colors.gold}
              fill={star <= (review.rating ?? 0) ? Colors.gold : 'none'}
            />
          ))}
        </View>
      </View>
      {review.body ? (
        <ShortText lines={2} style={texts.small}>
          {review.body}
        </ShortText>
      ) : null}
      <View style={styles.row}>
        <Icon name="user" size={12} color={Colors.textFaint} />
        <ShortText lines={1} style={[texts.fine, styles.faint, layout.shrink]}>
          {author}
        </ShortText>
        <Counter icon="message-circle" count={review.comments_count} />
        <Counter icon="heart" count={review.likes_count} />
      </View>
    </Card>
  );
}

function Counter({ icon, count = 0 }: { icon: IconName; count?: number }) {
  if (count <= 0) return null;
  return (
    <View style={styles.counter}>
      <Icon name={icon} size={12} color={Colors.textFaint} />
      <Text style={[texts.fine, styles.faint]}>{count}</Text>
    </View>
  );
}

export const ReviewPlaceholder = () => (
  <Card style={[styles.card, layout.stack]}>
    <View style={[styles.row, styles.apart]}>
      <SkeletonBlock width="55%" height={13} />
      <SkeletonBlock width={70} height={12} />
    </View>
    <SkeletonBlock width="92%" height={12} />
    <SkeletonBlock width="75%" height={12} />
    <View style={styles.row}>
      <SkeletonBlock width={12} height={12} borderRadius={6} />
      <SkeletonBlock width={60} height={11} />
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.xs,
    padding: 12,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  apart: { justifyContent: 'space-between', gap: Spacing.sm },
  stars: { flexDirection: 'row', gap: 1 },
  faint: { color: Colors.textFaint },
  counter: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, marginLeft: Spacing.sm },
}));
