import { useState } from 'react';
import { Pressable } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { a11yBtn, minTapStyle } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useSettled } from '../../../hooks/useSettled';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { PinBanner } from './PinBanner';
import { RelayList } from './RelayList';
import { visibleRelays, type RelayTab } from './relayTexts';
import { usePickedPosition } from './usePickedPosition';
import { useRelayDirectory } from './useRelayDirectory';

const TABS: Tab<RelayTab>[] = [
  { key: 'all', label: 'Tous' },
  { key: 'depot', label: 'Points Relais', icon: 'map' },
  { key: 'member', label: 'Membres Relais', icon: 'users' },
];
const TYPING_PAUSE = 150;

/** Where books can be handed over or collected: relay points and relay members. */
export function FindRelayScreen() {
  const navigation = useAppNavigation();
  const directory = useRelayDirectory();
  const isSaving = usePickedPosition();
  const [tab, setTab] = useState<RelayTab>('all');
  const [isSearching, setSearching] = useState(false);
  const [typed, setTyped] = useState('');
  const query = useSettled(typed, TYPING_PAUSE);

  const toggleSearch = () => {
    setSearching(!isSearching);
    setTyped('');
  };
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <ScreenHeader
        title="Trouver un relais"
        onBack={() => navigation.goBack()}
        right={<SearchToggle isOpen={isSearching} onPress={toggleSearch} />}
      />
      {isSearching && (
        <SearchField
          value={typed}
          onChangeText={setTyped}
          placeholder="Quartier, nom ou dénomination…"
          accessibilityLabel="Champ de recherche de relais"
          accessibilityHint="Recherche par quartier, nom ou dénomination du relais"
          autoFocus
          style={styles.search}
        />
      )}
      <SegmentedTabs tabs={TABS} activeKey={tab} onTabPress={setTab} />
      {directory.isPositionMissing && (
        <PinBanner
          isSaving={isSaving}
          onPress={() => navigation.navigate('LocationPicker', { returnScreen: 'FindRelay' })}
        />
      )}
      <InfoBanner variant="danger" message={directory.failure} style={styles.failure} />
      <RelayList
        directory={directory}
        relays={visibleRelays(directory.entries, tab, query)}
        query={query}
        onClearQuery={() => setTyped('')}
      />
    </SafeAreaView>
  );
}

function SearchToggle({ isOpen, onPress }: { isOpen: boolean; onPress: () => void }) {
  return (
    <Pressable
      {...a11yBtn(
        isOpen ? 'Fermer la recherche' : 'Rechercher un relais par quartier, nom ou dénomination',
      )}
      onPress={onPress}
      style={({ pressed }) => [
        minTapStyle(styles.toggle),
        isOpen && styles.open,
        pressed && styles.pressed,
      ]}
    >
      <Icon
        name={isOpen ? 'x' : 'search'}
        size={20}
        color={isOpen ? Colors.textInverse : Colors.gold}
      />
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  toggle: { borderRadius: Radius.full },
  open: { backgroundColor: Colors.gold },
  pressed: { opacity: 0.7 },
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  failure: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
}));
