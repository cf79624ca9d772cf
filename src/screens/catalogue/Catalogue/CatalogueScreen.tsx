import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useState, type ComponentType } from 'react';
import { Text, View } from 'react-native';

import { isAdmin } from '../../../api/auth';
import { lazyScreen } from '../../../app/navigation/lazyScreen';
import type { TabParams } from '../../../app/navigation/params';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { Page } from '../../../components/pages/Page';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { resetTabBar } from '../../../components/pages/tabBar';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { useAuth } from '../../../session/AuthProvider';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { BookListPane } from './BookListPane';
import { WHOLE_CATALOGUE, type CatalogueParams, type SearchRequest } from './useCatalogueControls';

type SubTab = 'list' | 'map' | 'wishlist';

/** With less height above the keyboard, the title, tabs and filters would leave no room for books. */
const LEAST_HEIGHT = 450;
const NO_PARAMS: CatalogueParams = {};
const SUB_TABS: readonly unknown[] = ['list', 'map', 'wishlist'] satisfies SubTab[];

// Most members come for the list: the map library is fetched when the map is first looked at.
const EmbeddedMap = lazyScreen(() =>
  import('../Map/MapScreen').then((module) => module.MapScreen),
) as ComponentType<{ embedded: boolean }>;
const EmbeddedWishlist = lazyScreen(() =>
  import('../Wishlist/WishlistScreen').then((module) => module.WishlistScreen),
) as ComponentType<{ embedded: boolean; onSearchAgain: (text: string) => void }>;

function subTabOf({ subTab, ...others }: CatalogueParams): SubTab | null {
  if (SUB_TABS.includes(subTab)) return subTab as SubTab;
  return Object.keys(others).length > 0 ? 'list' : null;
}

export function CatalogueScreen() {
  const { params = NO_PARAMS } = useRoute<RouteProp<TabParams, 'Catalogue'>>();
  const navigation = useNavigation();
  const { t } = useLanguage();
  const [subTab, setSubTab] = useState<SubTab>(() => subTabOf(params) ?? 'list');
  const [searchRequest, setSearchRequest] = useState<SearchRequest | null>(null);

  const isCramped = (useHeightAboveKeyboard() ?? LEAST_HEIGHT) < LEAST_HEIGHT;

  const [appliedParams, setAppliedParams] = useState(params);
  if (appliedParams !== params) {
    setAppliedParams(params);
    setSubTab(subTabOf(params) ?? subTab);
  }
  // Scrolling the grid hides the tab bar. Without the grid nothing would bring it back.
  useEffect(() => resetTabBar(), [subTab]);

  const tabs: Tab<SubTab>[] = [
    { key: 'list', label: t('catalogue.sub_list'), icon: 'list' },
    { key: 'map', label: t('catalogue.sub_map'), icon: 'map' },
    { key: 'wishlist', label: t('catalogue.sub_wishlist'), icon: 'heart' },
  ];
  return (
    <Page title={null}>
      <View style={isCramped && layout.hidden}>
        <Header {...params} />
        <SegmentedTabs
          tabs={tabs}
          activeKey={subTab}
          onTabPress={(key) => {
            void haptic('select');
            setSubTab(key);
          }}
        />
      </View>
      {/* Hidden, not removed: it stays scrolled to the same book while the member looks at the map. */}
      <View style={[layout.fill, isCramped && styles.cramped, subTab !== 'list' && layout.hidden]}>
        <BookListPane params={params} searchRequest={searchRequest} isCramped={isCramped} />
      </View>
      {subTab === 'map' && <EmbeddedMap embedded />}
      {subTab === 'wishlist' && (
        <EmbeddedWishlist
          embedded
          onSearchAgain={(text) => {
            setSubTab('list');
            setSearchRequest({ text: text.trim() });
            // The list may still show one holder's books only.
            navigation.setParams(WHOLE_CATALOGUE);
          }}
        />
      )}
    </Page>
  );
}

function Header({ mode, filter, wishlistOnly }: CatalogueParams) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const { t } = useLanguage();
  const showWhole = () => navigation.setParams(WHOLE_CATALOGUE);
  return (
    <>
      <ScreenHeader
        title={t('catalogue.title')}
        onBack={isAdmin(user) ? () => navigation.navigate('AdminDashboard') : undefined}
        backLabel={t('catalogue.back_to_admin')}
      />
      {mode === 'review' && <Banner icon="edit-3" text="Sélectionnez un livre à critiquer" />}
      {filter === 'org' && (
        <Banner icon="building-2" text="Livres au siège Tezi Varandel" onClose={showWhole} />
      )}
      {wishlistOnly === true && (
        <Banner icon="heart" text="Livres marqués d'un cœur" onClose={showWhole} />
      )}
      {filter === 'mine' && (
        <Banner icon="book-open" text="Livres que vous détenez" onClose={showWhole} />
      )}
    </>
  );
}

function Banner({ icon, text, onClose }: { icon: IconName; text: string; onClose?: () => void }) {
  return (
    <View style={styles.banner}>
      <Icon name={icon} size={16} color={Colors.gold} />
      <Text style={[texts.small, texts.accent, layout.fill]}>{text}</Text>
      {onClose && (
        <IconTouchable
          name="x"
          size={18}
          accessibilityLabel="Afficher tout le catalogue"
          onPress={onClose}
          style={styles.close}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  cramped: { paddingTop: Spacing.sm },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    marginHorizontal: Spacing.md,
    marginBottom: Spacing.xs,
    padding: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldCard,
  },
  // The area that takes taps reaches into the banner's padding.
  close: { margin: -Spacing.sm },
}));
