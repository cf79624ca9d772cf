import { useNavigation } from '@react-navigation/native';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';

import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Page } from '../../../components/pages/Page';
import { useTabBarScroll } from '../../../components/pages/tabBar';
import { useToast } from '../../../feedback/useToast';
import { useAfter } from '../../../hooks/useAfter';
import { useReturn } from '../../../hooks/useReturn';
import { a11yHidden } from '../../../platform/a11y';
import { useReduceMotion } from '../../../platform/device/useReduceMotion';
import { RefreshControl } from '../../../platform/views/RefreshControl';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { detectMilestone } from '../../../utils/readingMilestones';
import { composeGreeting } from '../greeting/composeGreeting';
import { GreetingCard } from './GreetingCard';
import { HomeHeader } from './HomeHeader';
import { HomeSections } from './HomeSections';
import { OrganisationSheet } from './OrganisationSheet';
import { useHomeFeed } from './useHomeFeed';
import { useHomeSocial } from './useHomeSocial';

/** Above the tab bar and the round button. */
const UNDER_TAB_BAR = 170;
/** Sections further down load this much later, so that the greeting is there at once. */
const SETTLED_AFTER = 500;
/** The first sections show together once they have loaded, or after this time at the latest. */
const PATIENCE = 3000;
const DOUBLE_PRESS = 400;

/** Congratulates the member when their count of books read passes a milestone. */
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

export function HomeScreen() {
  const { user, refreshUser } = useAuth();
  const queries = useQueryClient();
  const reduceMotion = useReduceMotion();
  const navigation = useNavigation();
  const tabBarScroll = useTabBarScroll();
  const scroller = useRef<ScrollView>(null);
  const lastPress = useRef(0);
  const [isRefreshing, setRefreshing] = useState(false);
  const [isOrganisationOpen, setOrganisationOpen] = useState(false);
  const isSettled = useAfter(SETTLED_AFTER);
  const isPatienceOver = useAfter(PATIENCE);
  const feed = useHomeFeed(user, isSettled);
  const social = useHomeSocial(user, isSettled);
  useMilestones(feed.readingGoal?.books_read);

  useReturn(() => void refreshUser().catch(() => undefined));
  const refresh = async () => {
    setRefreshing(true);
    await Promise.allSettled([
      refreshUser(),
      ...[['home'], ['feed'], ['riddle']].map((queryKey) =>
        queries.refetchQueries({ queryKey, type: 'active' }),
      ),
    ]);
    setRefreshing(false);
  };

  const onTabPress = useEffectEvent(() => {
    scroller.current?.scrollTo({ y: 0, animated: !reduceMotion });
    const now = Date.now();
    const isDouble = now - lastPress.current < DOUBLE_PRESS;
    lastPress.current = isDouble ? 0 : now;
    if (!isDouble) return;
    void haptic('light');
    void refresh();
  });
  useEffect(
    () => navigation.addListener('tabPress' as never, () => onTabPress()),
    [navigation],
  );

  const greeting = composeGreeting({
    firstName: user?.name.split(' ')[0],
    lastSeen: user?.last_seen ?? user?.last_active_at,
    recentlyFinishedBook: feed.recentlyFinishedBook,
    streakDays: feed.activity?.current_streak_days,
    booksReadThisYear: feed.readingGoal?.books_read,
    readingGoal: feed.readingGoal,
    joinedAt: user?.joined_at ?? user?.created_at,
    totalBorrows: user?.total_borrows,
  });
  const isWaiting = !isPatienceOver && (feed.isLoading || social.isLoading);
  return (
    <Page>
      <HomeHeader user={user} onOpenAssociation={() => setOrganisationOpen(true)} />
      <ScrollView
        ref={scroller}
        {...tabBarScroll}
        refreshControl={
          <RefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} title="Chargement..." />
        }
        contentContainerStyle={styles.content}
      >
        {feed.hasFailed && !isRefreshing && (
          <InfoBanner
            variant="danger"
            message="Impossible de charger le fil d'actualité."
            onClose={() => void refresh()}
          />
        )}
        <GreetingCard user={user} greeting={greeting} />
        {isWaiting ? <Placeholders /> : (
          <HomeSections user={user} feed={feed} social={social} isSettled={isSettled} />
        )}
      </ScrollView>
      <OrganisationSheet visible={isOrganisationOpen} onClose={() => setOrganisationOpen(false)} />
    </Page>
  );
}

const Placeholders = () => (
  <View {...a11yHidden} style={styles.section}>
    {[180, 120, 260].map((height) => (
      <SkeletonBlock key={height} width="100%" height={height} borderRadius={16} />
    ))}
  </View>
);

const styles = themedStyles(() => ({
  content: { gap: Spacing.lg, padding: Spacing.md, paddingTop: Spacing.sm, paddingBottom: UNDER_TAB_BAR },
  section: { gap: Spacing.md },
}));
