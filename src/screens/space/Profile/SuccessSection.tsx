import { Text, View } from 'react-native';

import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { a11yHdr, a11yHidden } from '../../../utils/a11y';
import { BadgeBox } from '../success/BadgeBox';
import { BadgeCount } from '../success/BadgeCount';
import { ReviewStars } from '../success/ReviewStars';
import { StreakRow } from '../success/StreakRow';
import { useBadges, useGoal, useStreak } from './spaceData';

/** What the member has earned: badges, stars, days in a row, experience. */
export function SuccessSection() {
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const { data: streak, isLoading: isStreakAwaited } = useStreak();
  const { data: badges, isLoading: areBadgesAwaited } = useBadges();
  const { data: goal } = useGoal();
  const { unlocked = [], locked = [] } = badges ?? {};
  const reviews = user?.review_count ?? 0;
  const year = new Date().getFullYear();
  return (
    <>
      {badges && (
        <BadgeCount unlocked={unlocked.length} total={unlocked.length + locked.length} />
      )}
      {reviews > 0 && <ReviewStars reviews={reviews} />}
      <Card style={styles.card}>
        <View style={styles.head}>
          <Icon name="book-open" size={18} />
          <Text {...a11yHdr(3)} style={texts.strong}>
            Votre activité de lecture
          </Text>
        </View>
        {(isStreakAwaited || areBadgesAwaited) && (
          <View {...a11yHidden} style={styles.waiting}>
            {[56, 90, 140].map((height) => (
              <SkeletonBlock key={height} height={height} />
            ))}
          </View>
        )}
        {streak && <StreakRow streak={streak} />}
        {badges && <BadgeBox badges={badges} facts={{ user, streak, goal }} />}
        <GoldButton
          icon="chart-timeline-variant"
          label={`Voir mon récap ${year}`}
          accessibilityLabel="Voir mon récap annuel"
          onPress={() => navigation.navigate('AnnualRecap', { year })}
        />
      </Card>
    </>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm },
  waiting: { gap: 12 },
}));
