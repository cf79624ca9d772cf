import { useNavigation } from '@react-navigation/native';
import { useDeferredValue } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { salons } from '../../../api/salons';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Sections } from '../../../components/pages/Sections';
import { useToast } from '../../../feedback/useToast';
import { openConversationSafely } from '../../../hooks/conversations';
import { useNow } from '../../../hooks/useNow';
import { useRecord } from '../../../hooks/useRecord';
import { a11yHidden } from '../../../platform/a11y';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { pickDaily } from '../../../utils/pickDaily';
import { DAILY_QUOTES, SECTION_INTROS } from '../greeting/dailyTexts';
import { AuthorSpotlight } from './AuthorSpotlight';
import { BookOfTheDay } from './BookOfTheDay';
import { FriendChallengeCard } from './FriendChallengeCard';
import { FriendsActivity } from './FriendsActivity';
import { GroupedNotificationsCard } from './GroupedNotificationsCard';
import { HomePollCard } from './HomePollCard';
import { HomeReview } from './HomeReview';
import { MutualReadBanner } from './MutualReadBanner';
import { NearbyBooksScroll } from './NearbyBooksScroll';
import { PopularBookCard } from './PopularBookCard';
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
import type { useHomeFeed } from './useHomeFeed';
import type { useHomeSocial } from './useHomeSocial';
import { WishlistIntersectionCard } from './WishlistIntersectionCard';

/** Placeholders are as high as what takes their place. */
const POPULAR_HEIGHT = 312;
const STEPS_HEIGHT = 293;

interface Props {
  user: User | null;
  feed: ReturnType<typeof useHomeFeed>;
  social: ReturnType<typeof useHomeSocial>;
  /** The top of the page is drawn: sections further down may load. */
  isSettled: boolean;
}

export function HomeSections({ user, feed, social, isSettled }: Props) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { isEnabled } = useFeatureFlags();
  const now = useNow();
  const year = new Date(now).getFullYear();
  const { data: ownSalons, failure: salonsFailure } = useRecord(
    ['home', 'own salons'],
    () => salons.mine({ limit: 1, offset: 0 }),
    { enabled: isSettled && isNewcomer(user, now), shows: ['salons'] },
  );
  const writeTo = (uuid: string, name: string, bookUuid?: string) =>
    void openConversationSafely(navigation, uuid, name, showToast, { bookUuid });
  const openBook = (bookUuid: string) => navigation.navigate('BookDetail', { bookUuid });
  const openPolls = (uuid: string) =>
    navigation.navigate('CorvaneRoom', { uuid, initialTab: 'polls' });
  const { popularBooks, reviews, preferredGenres } = feed;
  const bookOfTheDay = feed.isBookOfTheDayLoading ? null : feed.bookOfTheDay;
  // Before these answers, steps that are done would show as still to do.
  const areStepsKnown = !feed.isFollowedLoading && (!!ownSalons || salonsFailure !== null);
  // React draws the lower sections in a second pass, and the phone answers touches meanwhile.
  const isTopDrawn = useDeferredValue(true, false);

  return (
    <Sections>
      <RiddleCard riddle={feed.riddle} />
      <StoriesRow
        friendsReadingNow={social.friendsReadingNow}
        onOpenBook={(_, title) =>
          navigation.navigate('Catalogue', { initialSearch: title, focusSearch: true })
        }
      />
      <MutualReadBanner
        items={social.activeWithFriends}
        onOpenConversation={(item) =>
          writeTo(item.friend_user_uuid, item.friend_user_name, item.book_uuid)
        }
      />
      <StreakCard activity={feed.activity} trend={feed.activityTrend} />
      {(bookOfTheDay || feed.isBookOfTheDayLoading) && (
        <BookOfTheDay
          book={bookOfTheDay}
          onPress={() => bookOfTheDay && openBook(bookOfTheDay.book_uuid)}
        />
      )}
      {isNewcomer(user, now) && !areStepsKnown && (
        <SkeletonBlock height={STEPS_HEIGHT} borderRadius={Radius.lg} />
      )}
      {areStepsKnown && (
        <SocialOnboardingCard
          user={user}
          friendsCount={user?.friends_count}
          followedCount={feed.followedUuids.size}
          salonsCount={ownSalons?.length}
          onAddFriends={() => navigation.navigate('Friends')}
          onFindContributors={() => navigation.navigate('TopContributors')}
          onFindSalons={() => navigation.navigate('Corvane')}
          onCompleteProfile={() => navigation.navigate('Profile')}
        />
      )}
      <ReadingBuddyCard
        buddy={social.readingBuddy}
        onWriteBuddy={(buddy) => writeTo(buddy.user_uuid, buddy.user_name, buddy.suggestion?.uuid)}
      />
      <View style={layout.stack}>
        <SectionHead title={pickDaily(SECTION_INTROS.popular) ?? ''} />
        {feed.isPopularLoading ? (
          <SkeletonBlock height={POPULAR_HEIGHT} borderRadius={Radius.md} />
        ) : popularBooks.length === 0 && feed.hasFailed ? (
          <EmptyState
            icon="cloud-off"
            title="Erreur de chargement"
            action={feed.retryPopular}
            actionLabel="Réessayer"
          />
        ) : popularBooks.length === 0 ? (
          <EmptyState
            icon="help-circle"
            title="Aucun livre disponible"
            subtitle="Revenez bientôt."
          />
        ) : (
          <SidewaysRow style={styles.books}>
            {popularBooks.map((book, index) => (
              <PopularBookCard
                key={book.uuid}
                book={book}
                rank={index + 1}
                onPress={() => openBook(book.uuid)}
              />
            ))}
          </SidewaysRow>
        )}
      </View>
      {isTopDrawn && (
        <Sections>
          {reviews.length > 0 && (
            <View style={layout.stack}>
              <SectionHead title={pickDaily(SECTION_INTROS.reviews) ?? ''} />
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
            <FriendChallengeCard
              challenges={social.friendChallenges}
              onOpenChallenge={(uuid) => navigation.navigate('FriendChallengeDetail', { uuid })}
              onCreateChallenge={() => navigation.navigate('FriendChallengeCreate')}
              onOpenHistory={() => navigation.navigate('FriendChallengeHistory')}
            />
          )}
          <TopContributorsCarousel
            contributors={social.topContributors}
            onOpenProfile={(userUuid) => navigation.navigate('UserProfile', { userUuid })}
          />
          <WishlistIntersectionCard
            items={social.wishlistIntersections}
            onCreateSalon={(presetBookUuid, title) =>
              navigation.navigate('CorvaneForm', { presetBookUuid, presetName: `Salon : ${title}` })
            }
          />
          {!social.hasNearbyFailed && (
            <NearbyBooksScroll
              books={social.nearbyBooks}
              loading={social.nearbyLoading}
              onOpenBook={openBook}
              onOpenMap={() => navigation.navigate('Map')}
            />
          )}
          <HomePollCard
            poll={social.activePoll}
            onVote={() => social.activePoll?.salon_uuid && openPolls(social.activePoll.salon_uuid)}
            onOpenSalon={openPolls}
          />
          <Suggestions
            title={pickDaily(SECTION_INTROS.recommendations) ?? ''}
            books={feed.suggestions}
            isLoading={feed.areSuggestionsLoading}
            hasGenres={preferredGenres.length > 0}
          />
          {isSettled && <FriendsActivity title={pickDaily(SECTION_INTROS.friends) ?? ''} />}
          <GroupedNotificationsCard
            notifications={feed.notifications}
            onOpenAll={() => navigation.navigate('Notifications')}
          />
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
            <Text style={[texts.small, styles.words]}>{pickDaily(DAILY_QUOTES)}</Text>
          </View>
        </Sections>
      )}
    </Sections>
  );
}

const styles = themedStyles(() => ({
  // Room for the badges at the cards' corners.
  books: { gap: Spacing.sm, paddingTop: Spacing.sm },
  quote: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Spacing.sm },
  words: { flexShrink: 1, color: Colors.textFaint, textAlign: 'center' },
}));
