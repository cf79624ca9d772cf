import { useDeferredValue, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';

import { salons } from '../../../api/salons';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Sections } from '../../../components/pages/Sections';
import { useToast } from '../../../feedback/useToast';
import { useAfter } from '../../../hooks/useAfter';
import { useRecord } from '../../../hooks/useRecord';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHidden } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { detectMilestone } from '../../../utils/readingMilestones';
import { BookOfTheDay } from './BookOfTheDay';
import { FurtherSections } from './FurtherSections';
import { GreetingCard } from './GreetingCard';
import { MutualReadBanner } from './MutualReadBanner';
import { PopularBooks } from './PopularBooks';
import { ReadingBuddyCard } from './ReadingBuddyCard';
import { RiddleCard } from './RiddleCard';
import { isNewcomer, SocialOnboardingCard } from './SocialOnboardingCard';
import { StoriesRow } from './StoriesRow';
import { StreakCard } from './StreakCard';
import { useFirstAnswers } from './useFirstAnswers';

/** Sections further down load this much later, so that the greeting is there at once. */
const SETTLED_AFTER_MS = 500;
/** The first sections show together once they have loaded, or after this time at the latest. */
const PATIENCE_MS = 3000;
const STEPS_PLACEHOLDER_HEIGHT = 293;

function useMilestones(booksRead?: number) {
  const { showToast } = useToast();
  const seen = useRef<number | null>(null);
  const onCount = useEffectEvent((count: number) => {
    const milestone = seen.current === null ? null : detectMilestone(seen.current, count);
    seen.current = count;
    if (!milestone) return;
    showToast(`${milestone.message} ${milestone.emoji}`);
    void haptic('success');
  });
  useEffect(() => {
    if (booksRead !== undefined) onCount(booksRead);
  }, [booksRead]);
}

interface Props {
  isRefreshing: boolean;
  onRetry: () => void;
}

export function HomeSections({ isRefreshing, onRetry }: Props) {
  const { user } = useAuth();
  const isSettled = useAfter(SETTLED_AFTER_MS);
  const isPatienceOver = useAfter(PATIENCE_MS);
  const first = useFirstAnswers(user, isSettled);
  const { readingGoal } = first;
  useMilestones(readingGoal?.books_read);

  const isNew = useTimed((now) => isNewcomer(user, now));
  const { data: ownSalons, failure: salonsFailure } = useRecord(
    ['home', 'own salons'],
    () => salons.mine({ limit: 1, offset: 0 }),
    // Writing in a public salon may also join it, but does not reload this list: returning to Home does.
    { enabled: isSettled && isNew, shows: ['salons'], freshFor: 0 },
  );
  // Before these answers, steps that are done would show as still to do.
  const areStepsKnown = !first.isFollowedLoading && (!!ownSalons || salonsFailure !== null);

  const facts = {
    firstName: user?.name?.split(' ')[0],
    lastSeen: user?.last_seen ?? user?.last_active_at,
    recentlyFinishedBook: first.recentlyFinishedBook,
    streakDays: first.activity?.current_streak_days,
    booksReadThisYear: readingGoal?.books_read,
    readingGoal,
    joinedAt: user?.joined_at ?? user?.created_at,
    totalBorrows: user?.total_borrows,
  };
  const isReady = isPatienceOver || !first.isLoading;
  // React draws the lower sections in a second pass, and the phone answers touches meanwhile.
  const isTopDrawn = useDeferredValue(isReady, false);

  // Built outside the condition below: inside it, React Compiler would draw all sections again when one changes.
  const firstSections = (
    <Sections>
      <RiddleCard riddle={first.riddle} />
      <StoriesRow friendsReadingNow={first.friendsReadingNow} />
      <MutualReadBanner item={first.sharedReading} />
      <StreakCard activity={first.activity} trend={first.activityTrend} />
      <BookOfTheDay book={first.bookOfTheDay} isLoading={first.isBookOfTheDayLoading} />
      {areStepsKnown ? (
        <SocialOnboardingCard
          user={user}
          followedCount={first.followedUuids.size}
          salonsCount={ownSalons?.length ?? 0}
        />
      ) : (
        isNew && <SkeletonBlock height={STEPS_PLACEHOLDER_HEIGHT} borderRadius={Radius.lg} />
      )}
      <ReadingBuddyCard buddy={first.readingBuddy} />
      {isTopDrawn && (
        <PopularBooks
          books={first.popularBooks}
          isLoading={first.isPopularLoading}
          hasFailed={first.hasPopularFailed}
          onRetry={first.retryPopular}
        />
      )}
    </Sections>
  );
  return (
    <>
      {first.isCut && !isRefreshing && (
        <InfoBanner
          variant="danger"
          message="Impossible de charger le fil d'actualité."
          onClose={onRetry}
        />
      )}
      <GreetingCard user={user} facts={isReady ? facts : null} />
      {isReady ? firstSections : <Placeholders />}
      <FurtherSections
        user={user}
        followedUuids={first.followedUuids}
        bookOfTheDay={first.bookOfTheDay}
        isSettled={isSettled}
        isShown={isTopDrawn}
      />
    </>
  );
}

const Placeholders = () => (
  <View {...a11yHidden} style={styles.placeholders}>
    {[180, 120, 260].map((height) => (
      <SkeletonBlock key={height} height={height} borderRadius={16} />
    ))}
  </View>
);

const styles = themedStyles(() => ({
  placeholders: { gap: Spacing.md },
}));
