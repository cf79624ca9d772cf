/*
 * Lists the depots and members that can relay books, with a tab and a search to narrow them. The
 * entries come from one load that depends only on the member's pinned position; tab and search
 * text are screen state, applied afterwards by visibleRelays and absent from the request.
 * RelayList then draws the remaining entries, or placeholders while loading, or an explanation
 * when nothing is left. A position picked on the map returns through the route's params, is saved,
 * and reaches the load through the refreshed user.
 */
import { useState } from 'react';
import { FlatList, Pressable, Text } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { places, type RelayDirectoryEntry } from '../../../api/places';
import { useAuth } from '../../../app/AuthProvider';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { useLoad } from '../../../hooks/useLoad';
import { useSettled } from '../../../hooks/useSettled';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { a11yBtn, minTapStyle } from '../../../utils/a11y';
import { pinnedPosition } from '../../../utils/pinnedPosition';
import { PinBanner , usePickedPosition } from './PinBanner';
import { RelaySkeletonCard } from './RelayCard';
import { MemberCard } from './RelayMemberCard';
import { DepotCard } from './RelayPointCard';
import { type RelayTab, visibleRelays } from './visibleRelays';

/**
 * The keys end up in visibleRelays as the chosen tab, so they are values with a meaning, while the
 * labels are only display text.
 */
const TABS: Tab<RelayTab>[] = [
  { key: 'all', label: 'Tous' },
  { key: 'depot', label: 'Points Relais', icon: 'map' },
  { key: 'member', label: 'Membres Relais', icon: 'users' },
];

const TYPING_PAUSE = 150;

/** Where books can be handed over or collected: relay points and relay members. */
export function FindRelayScreen() {
  const navigation = useAppNavigation();
  // Called once here and passed down, so the banner, the failure notice and the list all describe
  // the same load.
  const directory = useRelayDirectory();
  // Lives in the screen rather than in the banner, because the banner is mounted only while a
  // position is missing, and picked coordinates have to be saved whether or not it is on show.
  const isSaving = usePickedPosition();
  const [tab, setTab] = useState<RelayTab>('all');
  const [isSearching, setSearching] = useState(false);
  const [typed, setTyped] = useState('');
  // The field is bound to typed and follows each keystroke, whereas filtering and the empty-result
  // text use this settled value, so the list isn't tied to every letter.
  const query = useSettled(typed, TYPING_PAUSE);

  // Empties the text in both directions. If closing kept it, the list would stay filtered by a
  // search whose field is no longer on screen.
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

/**
 * Label and icon announce what the next press will do, not the current state: with isOpen true the
 * button shows a cross and reads as closing the search.
 */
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

interface Props {
  /**
   * Derived from the hook's return value, so a field renamed or removed there shows up here as a
   * type error.
   */
  directory: ReturnType<typeof useRelayDirectory>;
  /** The directory's entries that the member asked to see. */
  relays: RelayDirectoryEntry[];
  /**
   * Serves only to word the empty state. The relays prop has already been filtered by the caller.
   */
  query: string;
  onClearQuery: () => void;
}

/**
 * Depots are identified by id and members by uuid, two separate sets of identifiers. The prefix
 * keeps them apart in the mixed list: a depot with id 7 gets the key "depot-7", which no member
 * entry can produce.
 */
const keyOf = (entry: RelayDirectoryEntry) =>
  entry.kind === 'depot' ? `depot-${entry.id}` : `member-${entry.uuid}`;

export function RelayList({ directory, relays, query, onClearQuery }: Props) {
  const { bottom } = useSafeAreaInsets();
  const { isLoading, isMeasured, failure, retry } = directory;
  // Emptying the data during a load is what makes FlatList render ListEmptyComponent, and so the
  // skeletons. It also hides the footer, whose count would otherwise refer to entries that aren't
  // displayed.
  const shown = isLoading ? [] : relays;
  const plural = shown.length > 1 ? 's' : '';
  // This only names the order. Nothing in the list sorts, so the relays must already arrive by
  // distance when isMeasured is true and by name otherwise.
  const order = isMeasured ? 'triés par distance' : 'triés par nom';

  return (
    <FlatList
      data={shown}
      keyExtractor={keyOf}
      renderItem={({ item }) =>
        item.kind === 'depot' ? <DepotCard depot={item} /> : <MemberCard member={item} />
      }
      contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
      ListEmptyComponent={
        isLoading ? (
          <>
            <RelaySkeletonCard />
            <RelaySkeletonCard />
            <RelaySkeletonCard />
          </>
        ) : (
          <NoRelay query={query.trim()} onClearQuery={onClearQuery} onRetry={failure ? retry : undefined} />
        )
      }
      ListFooterComponent={
        shown.length > 0 ? (
          <Text style={styles.end}>{`${shown.length} relai${plural} · ${order}`}</Text>
        ) : null
      }
      refreshControl={
        <RefreshControl
          refreshing={directory.isRefreshing}
          onRefresh={directory.refresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
      keyboardShouldPersistTaps="handled"
    />
  );
}

interface NoRelayProps {
  query: string;
  onClearQuery: () => void;
  /**
   * Given only after a failed load. Without it the empty state has no action to run.
   */
  onRetry?: () => void;
}

/**
 * Expects a trimmed query: a search of three spaces arrives as an empty string and gets the
 * general message, not one quoting blanks. A real query is handled first, so onRetry matters only
 * when there is no search.
 */
function NoRelay({ query, onClearQuery, onRetry }: NoRelayProps) {
  if (query) {
    return (
      <EmptyState
        icon="search"
        title="Aucun relais trouvé"
        subtitle={`Aucun relais ne correspond à « ${query} ». Essayez un autre quartier, nom ou dénomination.`}
        action={onClearQuery}
        actionLabel="Effacer la recherche"
      />
    );
  }
  return (
    <EmptyState
      icon="map-pin"
      title="Aucun relais disponible"
      subtitle="Les Points Relais et Membres Relais actifs apparaîtront ici. Revenez plus tard."
      action={onRetry}
      actionLabel="Réessayer"
    />
  );
}

/** Every relay, with its distance from where the member pinned their position. */
export function useRelayDirectory() {
  const { user } = useAuth();
  const position = pinnedPosition(user);
  // The position is serialised so that the key depends on its content: two separate objects
  // holding the same coordinates give the same string, while a moved pin gives another one.
  const { data, ...load } = useLoad(() => places.directory(position), {
    key: JSON.stringify(position),
    refusal: 'Impossible de charger les relais.',
  });
  // Taken from the answer rather than from the local position, so the wording about distances
  // follows what the directory reports having measured from. Before any data arrives this is
  // false.
  const isMeasured = !!data?.myPosition;
  // The banner needs all three conditions. It waits for the load to end, so it doesn't appear
  // before the answer is known, and it stays away when the answer carries a myPosition even though
  // the local user has no pin.
  return {
    ...load,
    entries: data?.items ?? [],
    isMeasured,
    isPositionMissing: !load.isLoading && !position && !isMeasured,
  };
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  toggle: { borderRadius: Radius.full },
  open: { backgroundColor: Colors.gold },
  pressed: { opacity: 0.7 },
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  failure: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
  list: { gap: 12, padding: Spacing.md },
  end: {
    paddingVertical: Spacing.sm,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));
