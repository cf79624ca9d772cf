import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { User } from '../../../api/auth';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { IconTouchable } from '../../../components/icons/Icon';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { Page } from '../../../components/pages/Page';
import { useTabBarScroll } from '../../../components/pages/tabBar';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useAfter } from '../../../hooks/useAfter';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { AccountTab } from './AccountTab';
import { ActivitySection } from './ActivitySection';
import { ProfilePreviewModal } from './ProfilePreviewModal';
import { ProfileTab } from './ProfileTab';
import { ProfileWizard } from './ProfileWizard';
import { findEntries, searchIndexOf, shortcutsOf } from './searchIndex';
import { ShareProfileCard } from './ShareProfileCard';
import { reloadSpace, useBadges } from './spaceData';
import { SpaceSearchBar, SpaceSearchResults } from './SpaceSearch';
import { SuccessSection } from './SuccessSection';
import { useAccountActions } from './useAccountActions';
import { SEGMENTS, useSegments } from './useSegments';

/** What is below the first page, and the other half, wait until the tab has come up. */
const SETTLED_AFTER = 200;
const ALL_BUILT_AFTER = 350;
/** What the tab bar covers. */
const UNDER_TAB_BAR = 100;

/** The fifth tab: who the member is for others, what they read, and how the app suits them. */
export function ProfileScreen() {
  const { user } = useAuth();
  return user && <MemberSpace user={user} />;
}

/** One at a time lies over the page. */
type Overlay = 'wizard' | 'share' | 'preview';

function MemberSpace({ user }: { user: User }) {
  const { refreshUser } = useAuth();
  const navigation = useAppNavigation();
  const leave = useLeavePage();
  const { bottom } = useSafeAreaInsets();
  const tabBarScroll = useTabBarScroll();
  const isSettled = useAfter(SETTLED_AFTER);
  const isAllBuilt = useAfter(ALL_BUILT_AFTER);
  const { segment, show, showPart, refOf, scroller, content } = useSegments();
  const account = useAccountActions();
  const { data: badges } = useBadges();
  const [overlay, setOverlay] = useState<Overlay | null>(null);
  const close = () => setOverlay(null);

  const [isSearching, setSearching] = useState(false);
  const [query, setQuery] = useState('');
  const toggleSearch = () => {
    setSearching(!isSearching);
    setQuery('');
  };
  const index = searchIndexOf({
    user,
    navigation,
    account,
    showProfile: () => {
      setQuery('');
      show('profile');
    },
    showPart: (part) => {
      setQuery('');
      showPart(part);
    },
  });
  const hasQuery = query.trim() !== '';

  const [hasPulled, setPulled] = useState(false);
  const [isRefreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setPulled(true);
    setRefreshing(true);
    await Promise.all([refreshUser(), reloadSpace()]).catch(() => undefined);
    setRefreshing(false);
  };

  return (
    <Page
      title="Espace"
      onBack={navigation.canGoBack() ? leave : undefined}
      right={
        <View style={styles.actions}>
          <IconTouchable
            name={isSearching ? 'x' : 'search'}
            size={22}
            color={isSearching ? Colors.gold : Colors.textMuted}
            accessibilityLabel={
              isSearching ? "Fermer la recherche dans l'Espace" : "Rechercher dans l'Espace"
            }
            onPress={toggleSearch}
          />
          <NotificationBell />
        </View>
      }
    >
      {isSearching && <SpaceSearchBar query={query} onChange={setQuery} />}
      {hasQuery && <SpaceSearchResults query={query} found={findEntries(index, query)} />}
      <View style={hasQuery ? styles.hidden : styles.space}>
        <SegmentedTabs tabs={SEGMENTS} activeKey={segment} onTabPress={show} />
        <ScrollView
          ref={scroller}
          {...tabBarScroll}
          keyboardShouldPersistTaps="handled"
          refreshControl={
            <RefreshControl
              refreshing={isRefreshing}
              onRefresh={() => void refresh()}
              title="Rafraîchir..."
            />
          }
          contentContainerStyle={{ paddingBottom: UNDER_TAB_BAR + bottom }}
        >
          <View ref={content}>
            <View style={segment === 'profile' ? styles.segment : styles.hidden}>
              <ProfileTab />
              {isSettled && (
                <>
                  <SectionTitle style={styles.section}>Activité</SectionTitle>
                  <ActivitySection shortcuts={shortcutsOf(index)} hasPulled={hasPulled} />
                  <SectionTitle style={styles.section}>Succès</SectionTitle>
                  <SuccessSection />
                </>
              )}
            </View>
            {(segment === 'settings' || isAllBuilt) && (
              <View style={segment === 'settings' ? styles.segment : styles.hidden}>
                <AccountTab
                  account={account}
                  onOpenPreview={() => setOverlay('preview')}
                  refOf={refOf}
                />
              </View>
            )}
          </View>
        </ScrollView>
      </View>
      {account.dialogs}
      <ProfileWizard
        visible={overlay === 'wizard'}
        user={user}
        onClose={close}
        onDone={refreshUser}
      />
      <ShareProfileCard
        visible={overlay === 'share'}
        userUuid={user.uuid}
        userName={user.name}
        onClose={close}
      />
      <ProfilePreviewModal
        visible={overlay === 'preview'}
        user={user}
        badges={badges}
        onClose={close}
      />
    </Page>
  );
}

const styles = themedStyles(() => ({
  actions: { flexDirection: 'row', alignItems: 'center' },
  space: { flex: 1 },
  hidden: { display: 'none' },
  segment: { gap: Spacing.md, padding: Spacing.md },
  section: { marginTop: Spacing.sm },
}));
