import { useState } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Notification } from '../../../api/notifications';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { PaginatedFlatList } from '../../../components/lists/PaginatedFlatList';
import { Notice } from '../../../components/notices/Notice';
import { EmptyState } from '../../../components/pages/EmptyState';
import { Page } from '../../../components/pages/Page';
import { useNow } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { adaptiveShadow, Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { timeAgo } from '../../../utils/timeAgo';
import { NotificationCard, NotificationSkeletonCard } from './NotificationCard';
import { dayRecap, groupByDate, type DateGroup } from './notificationFacts';
import { FILTERS, type FilterKey } from './notificationLooks';
import { useNotificationActions } from './useNotificationActions';
import { useNotificationList } from './useNotificationList';

type Row = DateGroup | Notification;
const isGroup = (row: Row): row is DateGroup => 'rows' in row;

export function NotificationsScreen() {
  const { bottom } = useSafeAreaInsets();
  const now = useNow();
  const [filter, setFilter] = useState<FilterKey>('all');
  const { list, all, rows, counts, markAllRead, ...changes } = useNotificationList(filter);
  const actions = useNotificationActions(changes);

  const grouped = groupByDate(rows, now).flatMap((group): Row[] => [group, ...group.rows]);
  const recap = dayRecap(all, now);
  const count = counts.unread;
  return (
    <Page
      subtitle={count > 0 ? `${count} non lue${count > 1 ? 's' : ''}` : undefined}
      right={
        count > 0 && (
          <Button
            label="Tout marquer comme lu"
            look="tinted"
            size="card"
            onPress={markAllRead}
            accessibilityLabel={`Marquer toutes les ${count} notifications comme lues`}
            style={styles.markAll}
          />
        )
      }
    >
      <ChipGroup
        title="Filtres"
        isTitleHidden
        isRow
        options={FILTERS.map(({ key, label }) => ({
          key,
          label,
          count: counts[key],
          accessibilityLabel: `Filtrer : ${label}`,
        }))}
        chosen={filter}
        onPress={setFilter}
        rowStyle={styles.filters}
      />
      {/* In the list, its coming and going would change the list's length, and ask for a failed page without pause. */}
      {list.error && rows.length > 0 && (
        <View style={[layout.row, styles.failure]}>
          <Notice tone="danger" text={`⚠ ${list.error}`} style={layout.fill} />
          <Button
            label="Réessayer"
            look="dangerOutline"
            size="card"
            onPress={list.reset}
            accessibilityLabel="Réessayer le chargement"
          />
        </View>
      )}
      <PaginatedFlatList
        data={grouped}
        loading={list.loading}
        loadingMore={list.loadingMore}
        refreshing={list.refreshing}
        hasMore={list.hasMore}
        error={all.length === 0 ? list.error : null}
        onEndReached={list.onEndReached}
        onRefresh={() => void list.onRefresh()}
        onRetry={list.reset}
        keyExtractor={(row) => (isGroup(row) ? row.title : String(row.id))}
        // The list counts its header as the first row.
        stickyHeaderIndices={grouped.flatMap((row, index) => (isGroup(row) ? [index + 1] : []))}
        // FlatList mistakes where a sticky title stands: the rows would jump once it leaves out those above them.
        windowSize={1000}
        extraData={now}
        renderItem={({ item }) =>
          isGroup(item) ? (
            <GroupTitle {...item} />
          ) : (
            <NotificationCard
              notification={item}
              time={timeAgo(item.created_at, now, 'notification')}
              answering={actions.answering(item)}
              onPress={() => actions.open(item)}
              onShowOptions={() => actions.showOptions(item)}
              onRemove={() => actions.askToRemove(item)}
              onAnswer={(accepts) => void actions.answer(item, accepts)}
            />
          )
        }
        skeletonRenderer={NotificationSkeletonCard}
        skeletonLabel="Chargement des notifications en cours"
        ListHeaderComponent={<View>{recap.length > 0 && <DayRecapCard parts={recap} />}</View>}
        ListEmptyComponent={
          <View style={styles.middle}>
            <EmptyState
              icon="bell"
              title="Aucune notification"
              subtitle={
                filter === 'all'
                  ? 'Vous serez notifié pour vos emprunts, messages et évènements.'
                  : `Aucune notification "${labelOf(filter)}" pour le moment.`
              }
            />
          </View>
        }
        contentContainerStyle={[styles.rows, { paddingBottom: Spacing.lg + bottom }]}
      />
    </Page>
  );
}

function DayRecapCard({ parts }: { parts: string[] }) {
  const recap = parts.join(' · ');
  return (
    <View {...a11yHdr(2)} accessibilityLabel={`Aujourd'hui : ${recap}`} style={styles.recap}>
      <View style={styles.recapTitle}>
        <Icon name="sun" size={16} color={Colors.gold} />
        <Text style={[texts.label, styles.recapName]}>Récap du jour</Text>
      </View>
      <Text style={texts.medium}>{recap}</Text>
    </View>
  );
}

const labelOf = (filter: FilterKey) => FILTERS.find(({ key }) => key === filter)?.label;

function GroupTitle({ title, count }: DateGroup) {
  return (
    <View {...a11yHdr(2)} style={styles.group}>
      <Text style={texts.label}>{title}</Text>
      <View style={styles.badge}>
        <Text style={styles.count}>{count}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  markAll: { borderRadius: Radius.full, maxWidth: 120 },
  filters: { paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  failure: { paddingHorizontal: Spacing.md, paddingBottom: Spacing.sm },
  rows: { gap: 12, padding: Spacing.md, paddingTop: Spacing.xs },
  recap: {
    gap: 6,
    padding: 14,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bgCard,
    ...adaptiveShadow().gold,
  },
  recapTitle: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  recapName: { color: Colors.gold, fontFamily: Typography.sansBold },
  middle: { flex: 1, justifyContent: 'center' },
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: -Spacing.md,
    paddingVertical: 6,
    paddingHorizontal: Spacing.md,
    backgroundColor: Colors.bg,
  },
  badge: {
    minWidth: 24,
    alignItems: 'center',
    paddingHorizontal: 6,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  count: { color: Colors.gold, fontFamily: Typography.sansBold, fontSize: 12, lineHeight: 24 },
}));
