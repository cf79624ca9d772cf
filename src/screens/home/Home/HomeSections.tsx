import { useNavigation } from '@react-navigation/native';
import { useDeferredValue, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Text, View } from 'react-native';

import { salons } from '../../../api/salons';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Sections } from '../../../components/pages/Sections';
import { useToast } from '../../../feedback/useToast';
import { useAfter } from '../../../hooks/useAfter';
import { useForeground } from '../../../hooks/useForeground';
import { useRecord } from '../../../hooks/useRecord';
import { useReturn } from '../../../hooks/useReturn';
import { useTimed, useToday } from '../../../hooks/useTimed';
import { a11yHidden } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { yearAt } from '../../../utils/dates';
import { HOUR } from '../../../utils/durations';
import { haptic } from '../../../utils/haptic';
import { pickDaily } from '../../../utils/pickDaily';
import { detectMilestone } from '../../../utils/readingMilestones';
import { composeGreeting, type Greeting } from '../greeting/composeGreeting';
import { DAILY_QUOTES, SECTION_INTROS } from '../greeting/dailyTexts';
import { AuthorSpotlight } from './AuthorSpotlight';
import { BookOfTheDay } from './BookOfTheDay';
import { FriendChallengeCard } from './FriendChallengeCard';
import { FriendsActivity } from './FriendsActivity';
import { GreetingCard } from './GreetingCard';
import { GroupedNotificationsCard } from './GroupedNotificationsCard';
import { HomePollCard } from './HomePollCard';
import { HomeReview } from './HomeReview';
import { MutualReadBanner } from './MutualReadBanner';
import { NearbyBooksScroll } from './NearbyBooksScroll';
import { PopularBooks } from './PopularBooks';
import { ReadingBuddyCard } from './ReadingBuddyCard';
import { ReadingChallenge } from './ReadingChallenge';
import { RiddleCard } from './RiddleCard';
import { SectionHead } from './SectionHead';
import { isNewcomer, SocialOnboardingCard } from './SocialOnboardingCard';
import { StoriesRow } from './StoriesRow';
import { StreakCard } from './StreakCard';
import { Suggestions } from './Suggestions';
import { TopContributorsCarousel } from './TopContributorsCarousel';
import { TrendingSalons } from './TrendingSalons';
import { useHomeFeed } from './useHomeFeed';
import { useHomeSocial } from './useHomeSocial';
import { WishlistIntersectionCard } from './WishlistIntersectionCard';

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
  const navigation = useNavigation();
  const { isEnabled } = useFeatureFlags();
  const isSettled = useAfter(SETTLED_AFTER_MS);
  const isPatienceOver = useAfter(PATIENCE_MS);
  const feed = useHomeFeed(user, isSettled);
  const social = useHomeSocial(user, isSettled);
  const { readingGoal, reviews } = feed;
  useMilestones(readingGoal?.books_read);

  const today = useToday();
  const year = useTimed(yearAt);
  const isNew = useTimed((now) => isNewcomer(user, now));
  const { data: ownSalons, failure: salonsFailure } = useRecord(
    ['home', 'own salons'],
    () => salons.mine({ limit: 1, offset: 0 }),
    { enabled: isSettled && isNew, shows: ['salons'] },
  );
  // Before these answers, steps that are done would show as still to do.
  const areStepsKnown = !feed.isFollowedLoading && (!!ownSalons || salonsFailure !== null);

  const [visitedAt, setVisitedAt] = useState(Date.now);
  const facts = {
    firstName: user?.name?.split(' ')[0],
    lastSeen: user?.last_seen ?? user?.last_active_at,
    recentlyFinishedBook: feed.recentlyFinishedBook,
    streakDays: feed.activity?.current_streak_days,
    booksReadThisYear: readingGoal?.books_read,
    readingGoal,
    joinedAt: user?.joined_at ?? user?.created_at,
    totalBorrows: user?.total_borrows,
  };
  const isReady = isPatienceOver || !(feed.isTopLoading || social.isTopLoading);
  // Goals, streaks and loans decide on the greeting. Once it can be read, it stays until the next visit.
  const [greeting, setGreeting] = useState<Greeting | null>(null);
  if (isReady && !greeting) setGreeting(composeGreeting(facts, new Date(visitedAt)));
  const greetAgain = () => {
    setVisitedAt(Date.now());
    setGreeting(null);
  };
  useReturn(greetAgain);
  useForeground((away) => away > HOUR && greetAgain());
  // React draws the lower sections in a second pass, and the phone answers touches meanwhile.
  const isTopDrawn = useDeferredValue(isReady, false);

  return (
    <>
      {feed.hasFailed && !isRefreshing && (
        <InfoBanner
          variant="danger"
          message="Impossible de charger le fil d'actualité."
          onClose={onRetry}
        />
      )}
      <GreetingCard user={user} greeting={greeting} />
      {isReady ? (
        <Sections>
          <RiddleCard riddle={feed.riddle} />
          <StoriesRow friendsReadingNow={social.friendsReadingNow} />
          <MutualReadBanner item={social.activeWithFriends[0]} />
          <StreakCard activity={feed.activity} trend={feed.activityTrend} />
          <BookOfTheDay book={feed.bookOfTheDay} isLoading={feed.isBookOfTheDayLoading} />
          {areStepsKnown ? (
            <SocialOnboardingCard
              user={user}
              followedCount={feed.followedUuids.size}
              salonsCount={ownSalons?.length ?? 0}
            />
          ) : (
            isNew && <SkeletonBlock height={STEPS_PLACEHOLDER_HEIGHT} borderRadius={Radius.lg} />
          )}
          <ReadingBuddyCard buddy={social.readingBuddy} />
          <PopularBooks
            books={feed.popularBooks}
            isLoading={feed.isPopularLoading}
            hasFailed={feed.hasFailed}
            onRetry={feed.retryPopular}
          />
        </Sections>
      ) : (
        <Placeholders />
      )}
      {isTopDrawn && (
        <Sections>
          {reviews.length > 0 && (
            <View style={layout.stack}>
              <SectionHead title={pickDaily(SECTION_INTROS.reviews, today)} />
              {reviews.map((review) => (
                <HomeReview
                  key={review.uuid}
                  review={review}
                  isFollowed={feed.followedUuids.has(review.author_uuid ?? '')}
                />
              ))}
            </View>
          )}
          {isSettled && isEnabled('homescreen_author_spotlight') && <AuthorSpotlight />}
          {isSettled && isEnabled('homescreen_reading_challenge') && <ReadingChallenge />}
          {social.friendChallenges && (
            <FriendChallengeCard challenge={social.friendChallenges[0]} />
          )}
          <TopContributorsCarousel contributors={social.topContributors} />
          <WishlistIntersectionCard items={social.wishlistIntersections} />
          {!social.hasNearbyFailed && (
            <NearbyBooksScroll books={social.nearbyBooks} isLoading={social.nearbyLoading} />
          )}
          <HomePollCard poll={social.activePoll} />
          <Suggestions
            title={pickDaily(SECTION_INTROS.recommendations, today)}
            books={feed.suggestions}
            isLoading={feed.areSuggestionsLoading}
            hasGenres={feed.preferredGenres.length > 0}
          />
          {isSettled && <FriendsActivity title={pickDaily(SECTION_INTROS.friends, today)} />}
          <GroupedNotificationsCard notifications={feed.notifications} />
          <TrendingSalons messages={feed.trendingMessages} />
          <Button
            look="outline"
            icon="award"
            endIcon="chevron-right"
            label={`Mon bilan ${year}`}
            accessibilityLabel={`Voir mon bilan de lecture ${year}`}
            onPress={() => navigation.navigate('AnnualRecap', { year })}
          />
          <View {...a11yHidden} style={styles.quote}>
            <Icon name="book-open" size={12} color={Colors.textFaint} />
            <Text style={[texts.small, styles.words]}>{pickDaily(DAILY_QUOTES, today)}</Text>
          </View>
        </Sections>
      )}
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
  quote: { alignItems: 'center', gap: Spacing.xs },
  words: { color: Colors.textFaint, textAlign: 'center' },
}));
