import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { BadgeSummary } from '../../../api/badges';
import type { Streak } from '../../../api/reading';
import { GoldButton } from '../../../components/buttons/GoldButton';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { Sections } from '../../../components/pages/Sections';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr, a11yHidden } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { yearAt } from '../../../utils/dates';
import { useGoal, useStreak } from '../Profile/spaceData';
import { BadgeBox } from './BadgeBox';
import { BadgeCount } from './BadgeCount';
import { streakStep } from './badgeProgress';

const MOST_STARS = 20;

interface Props {
  badges?: BadgeSummary;
  areBadgesAwaited: boolean;
}

export function SuccessSection({ badges, areBadgesAwaited }: Props) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const { data: streak, isLoading: isStreakAwaited } = useStreak();
  const { data: goal } = useGoal();
  const { unlocked = [], locked = [] } = badges ?? {};
  const reviews = user?.review_count ?? 0;
  const year = useTimed(yearAt);
  return (
    <Sections>
      {badges && <BadgeCount unlocked={unlocked.length} total={unlocked.length + locked.length} />}
      {reviews > 0 && <ReviewStars reviews={reviews} />}
      <Card style={styles.card}>
        <View style={layout.row}>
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
    </Sections>
  );
}

function ReviewStars({ reviews }: { reviews: number }) {
  return (
    <Card style={layout.stack}>
      <View style={layout.row}>
        <Icon name="mci:medal" size={18} />
        <Text style={texts.accent}>Récompenses</Text>
      </View>
      <View {...a11yHidden} style={styles.stars}>
        {Array.from({ length: Math.min(reviews, MOST_STARS) }, (_, place) => (
          <Icon key={place} name="star" size={18} fill={Colors.gold} />
        ))}
        {reviews > MOST_STARS && <Text style={texts.accent}>{`+${reviews - MOST_STARS}`}</Text>}
      </View>
      <Text style={[texts.small, styles.hint]}>{counted(reviews, 'revue publiée')}</Text>
    </Card>
  );
}

function StreakRow({ streak }: { streak: Streak }) {
  const {
    current_streak_days: run = 0,
    longest_streak_days: record = 0,
    is_active: isActive,
  } = streak;
  const { text, percent } = streakStep(run);
  return (
    <View style={styles.streak}>
      <Icon name="fire" size={28} color={isActive ? Colors.orange : Colors.textMuted} />
      <View style={styles.words}>
        <Text style={texts.strong}>{counted(run, 'jour') + (isActive ? ' •' : '')}</Text>
        <Text style={texts.small}>{`Streak actuel · Record : ${counted(record, 'jour')}`}</Text>
        <ProgressBar percent={percent} />
        <Text style={texts.fine}>{text}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.md },
  waiting: { gap: 12 },
  stars: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  hint: { ...texts.italic, textAlign: 'center' },
  streak: { flexDirection: 'row', gap: 12 },
  words: { flex: 1, gap: Spacing.xs },
}));
