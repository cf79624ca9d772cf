import { Text, View } from 'react-native';

import type { Review } from '../../../../api/reviews';
import { useAppNavigation } from '../../../../app/navigation/useAppNavigation';
import { Card } from '../../../../components/lists/Card';
import { Icon, type IconName } from '../../../../components/icons/Icon';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';

const STARS = [1, 2, 3, 4, 5];

export function ReviewCardItem({ r }: { r: Review }) {
  const navigation = useAppNavigation();
  const author = r.author_name || 'Anonyme';
  return (
    <Card
      accessibilityLabel={`Lire la critique « ${r.title} » par ${author}`}
      onPress={() => navigation.navigate('ReviewDetail', { reviewUuid: r.uuid })}
      style={styles.card}
    >
      <View style={styles.row}>
        <Text numberOfLines={1} style={styles.title}>
          {r.title}
        </Text>
        <View style={styles.stars}>
          {STARS.map((star) => (
            <Icon
              key={star}
              name="star"
              size={13}
              color={Colors.gold}
              fill={star <= (r.rating ?? 0) ? Colors.gold : 'none'}
            />
          ))}
        </View>
      </View>
      {r.body ? (
        <Text numberOfLines={2} style={styles.body}>
          {r.body}
        </Text>
      ) : null}
      <View style={styles.foot}>
        <Icon name="user" size={12} color={Colors.textFaint} />
        <Text numberOfLines={1} style={[styles.footText, styles.author]}>
          {author}
        </Text>
        <Counter icon="message-circle" count={r.comments_count} />
        <Counter icon="heart" count={r.likes_count} />
      </View>
    </Card>
  );
}

function Counter({ icon, count = 0 }: { icon: IconName; count?: number }) {
  if (count <= 0) return null;
  return (
    <View style={styles.counter}>
      <Icon name={icon} size={12} color={Colors.textFaint} />
      <Text style={styles.footText}>{count}</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.xs,
    marginBottom: 0,
    padding: 12,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  title: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.sansBold,
    fontSize: 14,
    lineHeight: 20,
  },
  stars: { flexDirection: 'row', gap: 1 },
  body: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  footText: { color: Colors.textFaint, fontFamily: Typography.sans, fontSize: 12, lineHeight: 16 },
  author: { flexShrink: 1 },
  counter: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, marginLeft: Spacing.sm },
}));
