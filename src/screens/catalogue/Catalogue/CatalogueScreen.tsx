import { type RouteProp, useRoute } from '@react-navigation/native';
import { type ComponentType, useEffect, useState } from 'react';
import { View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { isSet } from '../../../api/auth';
import { books, type BookStats } from '../../../api/books';
import { useAuth } from '../../../app/AuthProvider';
import { lazyScreen } from '../../../app/navigation/lazyScreen';
import type { TabParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { animateTabBar } from '../../../components/pages/tabBar';
import { useOnFocus } from '../../../hooks/useOnFocus';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { ListPane } from './BookListPane';
import { CatalogueHeader } from './CatalogueHeader';
import type { ViewMode } from './FilterRow';
import { type CatalogueParams, type SubTab, useControls } from './useCatalogueControls';
import { useCatalogueList } from './useCatalogueList';
import { useOutsideSearch } from './useOutsideSearch';
import { useWishes } from './useWishes';

const NO_PARAMS: CatalogueParams = {};

// Most members come for the list: the map library is fetched when the map is first looked at.
const EmbeddedMap = lazyScreen(() =>
  import('../Map/MapScreen').then((module) => module.MapScreen),
) as ComponentType<{ embedded: boolean }>;

const EmbeddedWishlist = lazyScreen(() =>
  import('../Wishlist/WishlistScreen').then((module) => module.WishlistScreen),
) as ComponentType<{ embedded: boolean; onSearchAgain: (text: string) => void }>;

/** The second tab: the association's books as a list, on a map, and those still wished for. */
export function CatalogueScreen() {
  const { params = NO_PARAMS } = useRoute<RouteProp<TabParams, 'Catalogue'>>();
  const navigation = useAppNavigation();
  const { user } = useAuth();
  const { t } = useLanguage();
  const [viewMode, setViewMode] = useState<ViewMode>('list');

  const controls = useControls(params);
  const { filters, shelf, wishlistOnly, subTab } = controls;
  const list = useCatalogueList({ ...filters, shelf, wishlistOnly });
  const outside = useOutsideSearch(filters.query.trim(), list.isNowhere);
  const wishes = useWishes();
  const { totals, loadTotals } = useTotals();

  // The grid may have sent it away, and only the grid brings it back.
  useEffect(() => animateTabBar(0), [subTab]);

  const isAdmin = user?.role === 'admin' || user?.role === 'super_admin';
  const search = (text: string) => {
    outside.forgetAdded();
    // The whole catalogue is there already: nobody needs to wait for it.
    if (text === '') controls.clearSearch();
    else controls.setText(text);
  };
  const searchAgain = (text: string) => {
    controls.setSubTab('list');
    search(text.trim() === '' ? '' : text);
  };
  const tabs: Tab<SubTab>[] = [
    { key: 'list', label: t('catalogue.sub_list'), icon: 'list' },
    { key: 'map', label: t('catalogue.sub_map'), icon: 'map' },
    { key: 'wishlist', label: t('catalogue.sub_wishlist'), icon: 'heart' },
  ];

  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <CatalogueHeader
        onBack={isAdmin ? () => navigation.navigate('AdminDashboard') : undefined}
        isReview={controls.isReview}
        isOffice={shelf === 'org'}
        t={t}
      />
      <SegmentedTabs
        tabs={tabs}
        activeKey={subTab}
        onTabPress={(key) => {
          void haptic('select');
          controls.setSubTab(key);
        }}
      />
      {/* Stays where the member has scrolled to while they look at the map. */}
      <View style={[styles.pane, subTab !== 'list' && styles.away]}>
        <ListPane
          controls={controls}
          list={list}
          outside={outside}
          wishes={wishes}
          totals={totals}
          viewMode={viewMode}
          setViewMode={setViewMode}
          focusRequest={params.focusSearch === true ? params : null}
          onType={search}
          refresh={() => Promise.all([list.startOver(), loadTotals()])}
          isAdmin={isAdmin}
          mayFilterCopies={isAdmin || isSet(user?.is_relay_member)}
          t={t}
        />
      </View>
      {subTab === 'map' && <EmbeddedMap embedded />}
      {subTab === 'wishlist' && <EmbeddedWishlist embedded onSearchAgain={searchAgain} />}
    </SafeAreaView>
  );
}

/** How many books there are, free and lent. A failure keeps the last known figures. */
export function useTotals() {
  const [totals, setTotals] = useState<Partial<BookStats>>({});
  const load = async () => {
    const { success, data } = await books.stats().catch(() => ({ success: false, data: undefined }));
    if (success && data) setTotals(data);
  };
  useOnFocus(() => void load());
  return { totals, loadTotals: load };
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  pane: { flex: 1 },
  away: { display: 'none' },
}));
