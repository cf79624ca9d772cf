import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { Sections } from '../../../components/pages/Sections';
import { useTimed, useToday } from '../../../hooks/useTimed';
import { a11yHidden } from '../../../platform/a11y';
import { useFeatureFlags } from '../../../session/FeatureFlagsProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { yearAt } from '../../../utils/dates';
import { pickDaily } from '../../../utils/pickDaily';
import { DAILY_QUOTES, SECTION_INTROS } from '../greeting/dailyTexts';
import { AuthorSpotlight } from './AuthorSpotlight';
import { FriendChallengeCard } from './FriendChallengeCard';
import { FriendsActivity } from './FriendsActivity';
import { GroupedNotificationsCard } from './GroupedNotificationsCard';
import type { Suggestion } from './homeBooks';
import { HomePollCard } from './HomePollCard';
import { HomeReview } from './HomeReview';
import { NearbyBooksScroll } from './NearbyBooksScroll';
import { ReadingChallenge } from './ReadingChallenge';
import { SectionHead } from './SectionHead';
import { Suggestions } from './Suggestions';
import { TopContributorsCarousel } from './TopContributorsCarousel';
import { TrendingSalons } from './TrendingSalons';
import { useFurtherAnswers } from './useFurtherAnswers';
import { WishlistIntersectionCard } from './WishlistIntersectionCard';

interface Props {
  user: User | null;
  followedUuids: Set<string>;
  bookOfTheDay: Suggestion | null;
  isSettled: boolean;
  isShown: boolean;
}

/** The lower half of Home. It begins to load before `isShown`. */
export function FurtherSections({ user, followedUuids, bookOfTheDay, isSettled, isShown }: Props) {
  const navigation = useNavigation();
  const { isEnabled } = useFeatureFlags();
  const answers = useFurtherAnswers(user, isSettled, bookOfTheDay);
  const { reviews, friendChallenges } = answers;
  const today = useToday();
  const year = useTimed(yearAt);
  if (!isShown) return null;

  return (
    <Sections>
      {reviews.length > 0 && (
        <View style={layout.stack}>
          <SectionHead title={pickDaily(SECTION_INTROS.reviews, today)} />
          {reviews.map((review) => (
            <HomeReview
              key={review.uuid}
              review={review}
              isFollowed={followedUuids.has(review.author_uuid ?? '')}
            />
          ))}
        </View>
      )}
      {isSettled && isEnabled('homescreen_author_spotlight') && <AuthorSpotlight />}
      {isSettled && isEnabled('homescreen_reading_challenge') && <ReadingChallenge />}
      {friendChallenges && <FriendChallengeCard challenges={friendChallenges} />}
      <TopContributorsCarousel contributors={answers.topContributors} />
      <WishlistIntersectionCard items={answers.sharedWishes} />
      <NearbyBooksScroll books={answers.nearbyBooks} isLoading={answers.isNearbyLoading} />
      <HomePollCard poll={answers.activePoll} />
      <Suggestions
        title={pickDaily(SECTION_INTROS.recommendations, today)}
        books={answers.suggestions}
        isLoading={answers.areSuggestionsLoading}
        hasGenres={answers.hasGenres}
      />
      {isSettled && <FriendsActivity title={pickDaily(SECTION_INTROS.friends, today)} />}
      <GroupedNotificationsCard notifications={answers.notifications} />
      <TrendingSalons messages={answers.trendingMessages} />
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
  );
}

const styles = themedStyles(() => ({
  quote: { alignItems: 'center', gap: Spacing.xs },
  words: { color: Colors.textFaint, textAlign: 'center' },
}));
