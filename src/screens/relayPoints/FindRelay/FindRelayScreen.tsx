import { useState } from 'react';
import { Text } from 'react-native';

import { places, type RelayDirectoryEntry } from '../../../api/places';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ListPage } from '../../../components/pages/ListPage';
import { useRecord } from '../../../hooks/useRecord';
import { useTypingPause } from '../../../hooks/useTypingPause';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { pinnedPosition } from '../../../utils/positions';
import { PinBanner, useSavePickedPoint } from './PinBanner';
import { RelaySkeletonCard } from './RelayCard';
import { RelayMemberCard } from './RelayMemberCard';
import { RelayPointCard } from './RelayPointCard';
import { visibleRelays, type RelayTab } from './visibleRelays';

const TABS: Tab<RelayTab>[] = [
  { key: 'all', label: 'Tous' },
  { key: 'depot', label: 'Points Relais', icon: 'map' },
  { key: 'member', label: 'Membres Relais', icon: 'users' },
];

const keyOf = (entry: RelayDirectoryEntry) =>
  entry.kind === 'depot' ? `depot-${entry.id}` : `member-${entry.uuid}`;

export function FindRelayScreen() {
  const { user } = useAuth();
  const position = pinnedPosition(user);
  const directory = useRecord(['relays', position], () => places.directory(position), {
    shows: ['copies'],
    freshFor: 0,
    refusal: 'Impossible de charger les relais.',
  });
  const isSaving = useSavePickedPoint();
  const [tab, setTab] = useState<RelayTab>('all');
  const [isSearching, setSearching] = useState(false);
  const [typed, setTyped] = useState('');
  const query = useTypingPause(typed, 150);

  const { data, failure, isLoading } = directory;
  const relays = visibleRelays(data?.items ?? [], tab, query);
  const isMeasured = !!data?.myPosition;
  const order = isMeasured ? 'triés par distance' : 'triés par nom';
  const searched = query.trim();

  return (
    <ListPage
      right={
        <SearchToggle
          isOpen={isSearching}
          onPress={() => {
            setSearching(!isSearching);
            setTyped('');
          }}
        />
      }
      list={listOfRecord(directory, relays)}
      arrangement={`${tab} ${searched}`}
      keyOf={keyOf}
      renderItem={({ item }) =>
        item.kind === 'depot' ? <RelayPointCard depot={item} /> : <RelayMemberCard member={item} />
      }
      skeleton={RelaySkeletonCard}
      skeletonCount={3}
      empty={
        searched
          ? {
              icon: 'search',
              title: 'Aucun relais trouvé',
              subtitle: `Aucun relais ne correspond à « ${searched} ». Essayez un autre quartier, nom ou dénomination.`,
              action: () => setTyped(''),
              actionLabel: 'Effacer la recherche',
            }
          : {
              icon: 'map-pin',
              title: 'Aucun relais disponible',
              subtitle:
                'Les Points Relais et Membres Relais actifs apparaîtront ici. Revenez plus tard.',
            }
      }
      end={
        <Text
          style={[texts.small, styles.end]}
        >{`${counted(relays.length, 'relai')} · ${order}`}</Text>
      }
    >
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
      {!isLoading && !position && !isMeasured && <PinBanner isSaving={isSaving} />}
      {data && <InfoBanner variant="danger" message={failure} style={styles.failure} />}
    </ListPage>
  );
}

function SearchToggle({ isOpen, onPress }: { isOpen: boolean; onPress: () => void }) {
  return (
    <Touch
      label={
        isOpen ? 'Fermer la recherche' : 'Rechercher un relais par quartier, nom ou dénomination'
      }
      onPress={onPress}
      style={[layout.tap, styles.toggle, isOpen && styles.open]}
    >
      <Icon
        name={isOpen ? 'x' : 'search'}
        size={20}
        color={isOpen ? Colors.textInverse : Colors.gold}
      />
    </Touch>
  );
}

const styles = themedStyles(() => ({
  toggle: { borderRadius: Radius.full },
  open: { backgroundColor: Colors.gold },
  search: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  failure: { marginHorizontal: Spacing.md, marginTop: Spacing.sm },
  end: { paddingVertical: Spacing.sm, textAlign: 'center' },
}));
