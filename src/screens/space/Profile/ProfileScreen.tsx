import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { User } from '../../../api/auth';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { FieldScrollView } from '../../../components/pages/FieldScrollView';
import { ScrollToPlace } from '../../../components/pages/FormPlace';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { Page } from '../../../components/pages/Page';
import { useTabBarScroll } from '../../../components/pages/tabBar';
import { useRoomBelow } from '../../../components/pages/useIsTab';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useAfter } from '../../../hooks/useAfter';
import { a11yLive } from '../../../platform/a11y';
import { RefreshControl } from '../../../platform/views/RefreshControl';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import { useRecentUser } from '../../../session/useRecentUser';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { AccountTab } from '../account/AccountTab';
import { useAccountActions } from '../account/useAccountActions';
import { ActivitySection } from '../activity/ActivitySection';
import { ProfilePreviewModal } from '../publicProfile/ProfilePreviewModal';
import { ShareProfileCard } from '../publicProfile/ShareProfileCard';
import { SuccessSection } from '../success/SuccessSection';
import { ProfileWizard } from '../wizard/ProfileWizard';
import { BeforeLeaving } from './beforeLeaving';
import { DisplayNamePicker } from './DisplayNamePicker';
import { publicNameOf } from './displayNames';
import { EditBar } from './EditBar';
import { ProfileTab, type Overlay } from './ProfileTab';
import { RelayHoursSheet } from './RelayHoursSheet';
import { reloadSpace, useBadges } from './spaceData';
import { SpaceSearchBar, SpaceSearchResults } from './SpaceSearch';
import { usePickedPosition } from './usePickedPosition';
import { useProfileForm } from './useProfileForm';
import { SEGMENTS, useSegments } from './useSegments';
import { useSpaceSearch } from './useSpaceSearch';

/** The lower sections, then the settings, are drawn once the tab has come up. */
const SETTLED_AFTER_MS = 200;
const ALL_BUILT_AFTER_MS = 350;

export function ProfileScreen() {
  const { user } = useAuth();
  return user && <MemberSpace user={user} />;
}

function MemberSpace({ user }: { user: User }) {
  const { refreshUser } = useAuth();
  const navigation = useNavigation();
  const leave = useLeavePage();
  const room = useRoomBelow(false);
  const isSettled = useAfter(SETTLED_AFTER_MS);
  const isAllBuilt = useAfter(ALL_BUILT_AFTER_MS);
  const form = useProfileForm(user);
  const { beforeLeaving } = form;
  const { segment, isFormInFront, show, showPart, refOf, reveal, scroller, content } = useSegments(
    form.isEditing,
  );
  const { isLocating } = usePickedPosition(form);
  // The open form's buttons stand on the tab bar: scrolling must not hide the bar.
  const tabBarScroll = useTabBarScroll(isFormInFront);

  const actions = useAccountActions();
  const account = { ...actions, signOut: () => beforeLeaving(actions.signOut) };
  const search = useSpaceSearch({ user, account, show, showPart });
  const { data: badges, isLoading: areBadgesAwaited } = useBadges();
  useRecentUser();
  const [overlay, setOverlay] = useState<Overlay | null>(null);
  const [hasPulled, setPulled] = useState(false);
  const [isRefreshing, setRefreshing] = useState(false);

  const overlayProps = (name: Overlay) => ({
    visible: overlay === name,
    // A late answer closes its own sheet, not one that was opened since.
    onClose: () => setOverlay((open) => (open === name ? null : open)),
  });
  const refresh = async () => {
    setPulled(true);
    setRefreshing(true);
    await reloadSpace();
    setRefreshing(false);
  };

  return (
    <Page
      onBack={navigation.canGoBack() ? leave : undefined}
      right={
        <View style={styles.actions}>
          <IconTouchable
            name={search.isOpen ? 'x' : 'search'}
            size={22}
            color={search.isOpen ? Colors.gold : Colors.textMuted}
            accessibilityLabel={
              search.isOpen ? "Fermer la recherche dans l'Espace" : "Rechercher dans l'Espace"
            }
            onPress={search.toggle}
          />
          <NotificationBell />
        </View>
      }
    >
      {search.isOpen && <SpaceSearchBar query={search.query} onChange={search.setQuery} />}
      {search.hasQuery && <SpaceSearchResults query={search.query} found={search.found} />}
      <View style={search.hasQuery ? layout.hidden : layout.fill}>
        <SegmentedTabs tabs={SEGMENTS} activeKey={segment} onTabPress={show} />
        <FieldScrollView
          ref={scroller}
          {...(!isFormInFront && tabBarScroll)}
          refreshControl={
            <RefreshControl
              refreshing={isRefreshing}
              onRefresh={() => void refresh()}
              title="Rafraîchir..."
            />
          }
          contentContainerStyle={{
            paddingBottom: isFormInFront ? Spacing.xl : room,
          }}
        >
          <View ref={content}>
            <View style={segment !== 'profile' && layout.hidden}>
              <ScrollToPlace value={reveal}>
                <ProfileTab
                  user={user}
                  form={form}
                  formRef={refOf('form')}
                  hasPulled={hasPulled}
                  onOpen={setOverlay}
                />
              </ScrollToPlace>
              {isSettled && (
                <View style={styles.sections}>
                  <SectionHeader icon="activity">Activité</SectionHeader>
                  <ActivitySection shortcuts={search.shortcuts} hasPulled={hasPulled} />
                  <SectionHeader icon="trophy">Succès</SectionHeader>
                  <SuccessSection badges={badges} areBadgesAwaited={areBadgesAwaited} />
                </View>
              )}
            </View>
            {(segment === 'settings' || isAllBuilt) && (
              <View style={[styles.sections, segment !== 'settings' && layout.hidden]}>
                <BeforeLeaving value={beforeLeaving}>
                  <AccountTab
                    account={account}
                    onOpenPreview={() => setOverlay('preview')}
                    refOf={refOf}
                  />
                </BeforeLeaving>
              </View>
            )}
          </View>
        </FieldScrollView>
        {isFormInFront && <EditBar form={form} />}
      </View>
      {isLocating && <LocatingPill isOverForm={isFormInFront} />}
      {account.dialogs}
      <ProfileWizard {...overlayProps('wizard')} user={user} onDone={refreshUser} />
      <ShareProfileCard
        {...overlayProps('share')}
        userUuid={user.uuid}
        userName={publicNameOf(user)}
      />
      <ProfilePreviewModal {...overlayProps('preview')} user={user} badges={badges} />
      <DisplayNamePicker {...overlayProps('displayName')} user={user} />
      <RelayHoursSheet {...overlayProps('relayHours')} user={user} />
    </Page>
  );
}

const SectionHeader = ({ icon, children }: { icon: IconName; children: string }) => (
  <View style={layout.row}>
    <Icon name={icon} size={18} />
    <SectionTitle style={layout.fill}>{children}</SectionTitle>
  </View>
);

function LocatingPill({ isOverForm }: { isOverForm: boolean }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      {...a11yLive()}
      role="progressbar"
      accessibilityLabel="Détection de la localité en cours"
      style={[styles.pill, { bottom: bottom + (isOverForm ? 148 : 88) }]}
    >
      <Spinner />
      <Text style={texts.small}>Détection de la localité…</Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  actions: { flexDirection: 'row', alignItems: 'center' },
  sections: { gap: Spacing.md, padding: Spacing.md },
  pill: {
    position: 'absolute',
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    pointerEvents: 'none',
  },
}));
