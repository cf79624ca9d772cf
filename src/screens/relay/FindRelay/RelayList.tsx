/*
 * Renders the relays chosen by the caller as a scrolling, refreshable list, with a card per kind
 * of entry. The directory supplies the load's state, while relays holds the already filtered
 * entries. When there is nothing to show, that state and the query decide between skeletons, a
 * fruitless search and an empty directory.
 */
import { FlatList, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { RelayDirectoryEntry } from '../../../api/places';
import { EmptyState } from '../../../components/pages/EmptyState';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { DepotCard } from './DepotCard';
import { MemberCard } from './MemberCard';
import { RelaySkeletonCard } from './RelaySkeletonCard';
import type { useRelayDirectory } from './useRelayDirectory';

interface Props {
  /**
   * Only the hook's type is imported, so this component doesn't load the directory itself and
   * works on the state it is handed.
   */
  directory: ReturnType<typeof useRelayDirectory>;
  /** The directory's entries that the member asked to see. */
  relays: RelayDirectoryEntry[];
  query: string;
  onClearQuery: () => void;
}

/**
 * Builds a key unique across both kinds: id and uuid come from different sets, so the kind is put
 * in front, as in "depot-12" against "member-" plus a uuid.
 */
const keyOf = (entry: RelayDirectoryEntry) =>
  entry.kind === 'depot' ? `depot-${entry.id}` : `member-${entry.uuid}`;

export function RelayList({ directory, relays, query, onClearQuery }: Props) {
  const { bottom } = useSafeAreaInsets();
  const { isLoading, isMeasured, failure, retry } = directory;
  // Entries may still be passed in during a load, but they are held back so that FlatList treats
  // the list as empty and shows the skeletons.
  const shown = isLoading ? [] : relays;
  const plural = shown.length > 1 ? 's' : '';
  // Text for the footer only; the entries are displayed in the order received, which therefore has
  // to match it.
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
   * Left undefined unless the load failed, so retrying is offered for an error and not for a
   * directory that is simply empty.
   */
  onRetry?: () => void;
}

/**
 * Separates two reasons for an empty list. With a query, the remedy is to clear the text; without
 * one, there is nothing to clear and the action is the optional retry. The caller trims the query,
 * so blanks alone count as no search.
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

const styles = themedStyles(() => ({
  list: { gap: 12, padding: Spacing.md },
  end: {
    paddingVertical: Spacing.sm,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
}));
