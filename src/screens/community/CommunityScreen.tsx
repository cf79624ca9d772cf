import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';

import { isAdmin, type User } from '../../api/auth';
import { EmbeddedPage } from '../../app/navigation/lazyScreen';
import type { TabParams } from '../../app/navigation/params';
import { Button } from '../../components/buttons/Button';
import { SegmentedTabs, type Tab } from '../../components/inputs/SegmentedTabs';
import { NotificationBell } from '../../components/pages/NotificationBell';
import { Page } from '../../components/pages/Page';
import { resetTabBar } from '../../components/pages/tabBar';
import { unreadByType } from '../../hooks/unreadByType';
import { useLastKnown } from '../../hooks/useLastKnown';
import { useOnFocus } from '../../hooks/useOnFocus';
import { useSharedRecord } from '../../hooks/useRecord';
import { useLanguage } from '../../i18n/LanguageProvider';
import { useAuth } from '../../session/AuthProvider';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { canWriteReview } from '../../utils/canWriteReview';

const PAGES = {
  corvane: 'Corvane',
  events: 'Events',
  reviews: 'Reviews',
  tezisarime: 'TeziSarime',
} as const;

type Area = keyof typeof PAGES;

const isArea = (key: unknown): key is Area => Object.keys(PAGES).includes(key as string);

export function CommunityScreen() {
  const { params } = useRoute<RouteProp<TabParams, 'Community'>>();
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { user } = useAuth();
  const wanted = params?.initialSubTab;
  const [area, setArea] = useState<Area>(() => (isArea(wanted) ? wanted : 'corvane'));
  const [applied, setApplied] = useState(wanted);
  if (applied !== wanted) {
    setApplied(wanted);
    if (isArea(wanted)) setArea(wanted);
  }
  // Forgotten once applied: a later link to the same area must be noticed.
  const forget = useEffectEvent(() => navigation.setParams({ initialSubTab: undefined }));
  useEffect(() => {
    if (wanted) forget();
  }, [wanted]);
  useOnFocus(resetTabBar);
  useEffect(() => resetTabBar(), [area]);

  // Some answers come without these counts: the last ones stay.
  const unread = useLastKnown(useSharedRecord(unreadByType).answer?.community);
  const tabs: Tab<Area>[] = [
    { key: 'corvane', label: t('community.sub_corvane'), icon: 'message-circle' },
    { key: 'events', label: t('community.sub_events'), icon: 'calendar' },
    { key: 'reviews', label: t('community.sub_reviews'), icon: 'edit-3' },
    { key: 'tezisarime', label: 'Tezi Sarime', icon: 'users' },
  ];
  return (
    <Page
      right={
        <View style={styles.actions}>
          <CreateButton area={area} user={user} />
          <NotificationBell />
        </View>
      }
    >
      <SegmentedTabs
        tabs={tabs.map((tab) => ({ ...tab, badge: unread?.[tab.key] ?? 0 }))}
        activeKey={area}
        onTabPress={setArea}
      />
      <EmbeddedPage key={area} route={PAGES[area]} />
    </Page>
  );
}

function CreateButton({ area, user }: { area: Area; user: User | null }) {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const create = {
    corvane: {
      isOffered: isAdmin(user) || !!user?.is_contributor,
      label: t('corvane.create_btn'),
      open: () => navigation.navigate('CorvaneForm', { salon: null }),
    },
    events: {
      isOffered: isAdmin(user),
      label: 'Créer',
      open: () => navigation.navigate('EventForm', { event: undefined }),
    },
    reviews: {
      isOffered: canWriteReview(user),
      label: 'Écrire',
      open: () => navigation.navigate('BookReview', {}),
    },
    tezisarime: {
      isOffered: true,
      label: 'Mon livre',
      open: () => navigation.navigate('MyLivingBook', { openCreate: true }),
    },
  }[area];
  if (!create.isOffered) return null;
  return <Button size="card" icon="plus" label={create.label} onPress={create.open} />;
}

const styles = themedStyles(() => ({
  actions: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs, paddingLeft: Spacing.sm },
}));
