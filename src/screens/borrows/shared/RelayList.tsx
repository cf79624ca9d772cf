import { useRef, type ReactElement, type ReactNode } from 'react';
import { FlatList, Text, View } from 'react-native';

import { useLanguage } from '../../../i18n/LanguageProvider';
import { listPace } from '../../../platform/listPace';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { ListState, LoadBar } from './ListState';
import { keyOf, type Relay } from './relay';
import { RelayFilter } from './RelayFilter';
import type { Relays } from './useRelays';
import { VisitPicker } from './VisitPicker';

interface Props {
  relays: Relays;
  /** What to list, in its order. */
  rows: Relay[];
  /** Above the choice of a time. */
  top: ReactNode;
  /** How many there are. */
  count: string;
  /** Why nothing is listed. */
  emptyText: string;
  renderRelay: (relay: Relay) => ReactElement;
  bottomSpace?: number;
}

/**
 * The whole body of a sheet of relays. All of it scrolls: on a small phone, what stands above the
 * rows would leave no room for them.
 */
export function RelayList({
  relays,
  rows,
  top,
  count,
  emptyText,
  renderRelay,
  bottomSpace = 0,
}: Props) {
  const { t } = useLanguage();
  const list = useRef<FlatList<Relay>>(null);
  const filterTop = useRef(0);

  // What is found shows above the keyboard.
  const showFound = () =>
    list.current?.scrollToOffset({ offset: Math.max(0, filterTop.current - Spacing.sm) });
  return (
    <FlatList
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderRelay(item)}
      ListHeaderComponent={
        <View style={styles.head}>
          {top}
          <VisitPicker {...relays} />
          <View
            onLayout={({ nativeEvent }) => {
              filterTop.current = nativeEvent.layout.y;
            }}
          >
            <RelayFilter {...relays} onSearchFocus={showFound} />
          </View>
          {relays.relays && <Text style={styles.count}>{count}</Text>}
          {relays.relays && <LoadBar {...relays} />}
        </View>
      }
      ListEmptyComponent={<ListState {...relays} emptyText={emptyText} />}
      ListFooterComponent={
        rows.length > 0 ? <Text style={styles.legend}>{t('borrows.relay_avail_legend')}</Text> : null
      }
      keyboardShouldPersistTaps="handled"
      {...listPace}
      initialNumToRender={8}
      maxToRenderPerBatch={10}
      windowSize={7}
      contentContainerStyle={[styles.list, { paddingBottom: Spacing.md + bottomSpace }]}
    />
  );
}

const styles = themedStyles(() => ({
  list: { gap: 10, paddingHorizontal: Spacing.md },
  head: { gap: Spacing.md, paddingTop: Spacing.xs, paddingBottom: Spacing.md },
  count: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 19 },
  legend: {
    padding: 12,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 18,
  },
}));
