import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Review } from '../../../api/reviews';
import { Stars } from '../../../components/figures/Stars';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

function bookLine({ book_title, ext_title, book_author, ext_author }: Review): string {
  return [book_title || ext_title, book_author || ext_author].filter(Boolean).join(' — ');
}

export function LatestReviews({ reviews }: { reviews: Review[] }) {
  if (reviews.length === 0) return null;
  return (
    <View style={styles.section}>
      <SectionTitle>Dernières revues</SectionTitle>
      {reviews.map((review) => (
        <LatestReview key={review.uuid} review={review} />
      ))}
    </View>
  );
}

function LatestReview({ review }: { review: Review }) {
  const navigation = useNavigation();
  const { uuid, title, rating, comments_count = 0, likes_count = 0 } = review;
  const book = bookLine(review);
  return (
    <Card
      accessibilityLabel={`Lire la revue « ${title || book} »`}
      onPress={() => navigation.navigate('ReviewDetail', { reviewUuid: uuid })}
      style={styles.card}
    >
      <Text style={texts.strong}>{title}</Text>
      <Text style={texts.small}>{book}</Text>
      {rating ? <Stars rating={rating} /> : null}
      <View style={styles.counters}>
        <Icon name="message-circle" size={12} color={Colors.textMuted} />
        <Text style={texts.fine}>{`${comments_count}  ·`}</Text>
        <Icon name="heart" size={12} color={Colors.textMuted} />
        <Text style={texts.fine}>{likes_count}</Text>
      </View>
    </Card>
  );
}

const styles = themedStyles(() => ({
  section: { gap: 12 },
  card: { gap: 4, padding: 12 },
  counters: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
