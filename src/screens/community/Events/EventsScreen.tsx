import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';

import { isAdmin } from '../../../api/auth';
import { Button } from '../../../components/buttons/Button';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { ListPage } from '../../../components/pages/ListPage';
import { useAuth } from '../../../session/AuthProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { EventCard, EventSkeletonCard } from './EventCard';
import { ORDERS, shownEvents, type Order } from './shownEvents';
import { useEvents } from './useEvents';

const TABS = [
  { key: 'upcoming', label: 'À venir' },
  { key: 'past', label: 'Passés' },
] as const;

const CHIPS = Object.entries(ORDERS).map(([key, { label, icon }]) => ({
  key: key as Order,
  label,
  icon,
  accessibilityLabel: `Trier par ${label}`,
}));

const NONE = {
  upcoming: {
    icon: 'calendar',
    title: 'Aucun événement à venir',
    subtitle: 'Les prochains événements de la bibliothèque apparaîtront ici.',
  },
  past: {
    icon: 'calendar',
    title: 'Aucun événement passé',
    subtitle: 'Les événements passés seront archivés ici.',
  },
} as const;

interface Props {
  embedded?: boolean;
}

export function EventsScreen({ embedded = false }: Props) {
  const navigation = useNavigation();
  const { user } = useAuth();
  const mayManage = isAdmin(user);
  const [tab, setTab] = useState<(typeof TABS)[number]['key']>('upcoming');
  const [search, setSearch] = useState('');
  const [order, setOrder] = useState<Order>('date');
  const { list, offline } = useEvents(tab);
  const create = () => navigation.navigate('EventForm', { event: null });
  const found = shownEvents(list.data, search, order);

  return (
    <ListPage
      embedded={embedded}
      right={
        mayManage && (
          <Button
            look="outline"
            size="card"
            icon="plus"
            label="Créer"
            accessibilityLabel="Créer un nouvel événement"
            onPress={create}
          />
        )
      }
      list={{ ...list, data: found }}
      arrangement={`${order} ${search}`}
      renderItem={({ item }) => (
        <EventCard
          event={item}
          onOpen={() => navigation.navigate('EventDetail', { uuid: item.uuid })}
        />
      )}
      skeleton={EventSkeletonCard}
      skeletonCount={4}
      empty={{
        ...NONE[tab],
        ...(mayManage &&
          tab === 'upcoming' && { action: create, actionLabel: 'Créer le premier événement' }),
      }}
    >
      <View style={styles.above}>
        <SegmentedTabs tabs={TABS} activeKey={tab} onTabPress={setTab} />
        {!embedded && (
          <>
            <SearchField
              value={search}
              onChangeText={setSearch}
              placeholder="Rechercher : titre, lieu, organisateur…"
              accessibilityLabel="Rechercher des événements"
              style={styles.inset}
            />
            <ChipGroup
              title="Trier"
              isTitleHidden
              isRow
              options={CHIPS}
              chosen={order}
              onPress={setOrder}
              rowStyle={styles.inset}
            />
          </>
        )}
        {offline && (
          <InfoBanner
            variant={offline.isStale ? 'danger' : 'warning'}
            icon="alert-triangle"
            message={
              offline.isStale
                ? 'Événements en cache périmé — données potentiellement obsolètes.'
                : 'Mode hors-connexion — événements en cache (lecture seule).'
            }
            style={styles.inset}
          />
        )}
      </View>
    </ListPage>
  );
}

const styles = themedStyles(() => ({
  above: { gap: 12, paddingBottom: Spacing.sm },
  inset: { marginHorizontal: Spacing.md },
}));
