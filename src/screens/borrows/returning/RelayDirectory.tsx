import { useRef, type ReactElement, type ReactNode } from 'react';
import { FlatList, Text, View } from 'react-native';

import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { keepListFieldInSight } from '../../../components/pages/fieldInSight';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { a11yLive, MIN_TAP_SIZE } from '../../../platform/a11y';
import { listPace } from '../../../platform/views/listPace';
import { Spinner } from '../../../platform/views/Spinner';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { RelayFilter } from './RelayFilter';
import { keyOf, type Relay, type Relays } from './useRelays';
import { VisitPicker } from './VisitPicker';

interface Props {
  relays: Relays;
  rows: Relay[];
  top: ReactNode;
  count: string;
  emptyText: string;
  renderRelay: (relay: Relay) => ReactElement;
  bottomSpace?: number;
}

/**
 * The whole body of a sheet of relays. The filters scroll with the rows: if they stayed above them, a
 * small phone would have no room for the rows.
 */
export function RelayDirectory({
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
  return (
    <FlatList
      ref={list}
      onLayout={() => keepListFieldInSight(list.current)}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderRelay(item)}
      ListHeaderComponent={
        <View style={styles.head}>
          {top}
          <VisitPicker {...relays} />
          <RelayFilter {...relays} />
          {relays.relays && <Text style={texts.small}>{count}</Text>}
          {relays.relays && <LoadBar {...relays} />}
        </View>
      }
      ListEmptyComponent={<InsteadOfRows {...relays} emptyText={emptyText} />}
      ListFooterComponent={
        rows.length > 0 ? (
          <Text style={[texts.fine, styles.legend]}>{t('borrows.relay_avail_legend')}</Text>
        ) : null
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

type Load = Pick<Relays, 'relays' | 'isLoading' | 'failure' | 'retry'>;

function InsteadOfRows({ relays, failure, retry, emptyText }: Load & { emptyText: string }) {
  const { t } = useLanguage();
  if (relays) {
    return (
      <View style={styles.block}>
        <Icon name="map-pin" size={36} color={Colors.textFaint} />
        <Text style={[texts.muted, texts.centred]}>{emptyText}</Text>
      </View>
    );
  }
  if (!failure) {
    return (
      <View style={styles.block}>
        <Spinner size="large" />
        <Text style={[texts.muted, texts.centred]}>{t('borrows.relay_avail_loading')}</Text>
      </View>
    );
  }
  return (
    <View style={styles.block}>
      <Icon name="alert-triangle" size={36} color={Colors.orange} />
      <Text {...a11yLive()} style={[texts.muted, texts.centred]}>
        {failure}
      </Text>
      <OutlineButton label={t('borrows.relay_avail_retry')} onPress={retry} />
    </View>
  );
}

/** Stands above rows kept from the sheet's last opening. The spinner takes no room: the rows do not jump. */
function LoadBar({ isLoading, failure, retry }: Load) {
  const { t } = useLanguage();
  if (isLoading) {
    return (
      <View style={styles.refreshing}>
        <Spinner size={14} />
        <Text style={texts.fine}>{t('borrows.relay_avail_refreshing')}</Text>
      </View>
    );
  }
  if (!failure) return null;
  const again = t('borrows.relay_avail_retry');
  return (
    <View style={styles.bar}>
      <Icon name="alert-triangle" size={16} color={Colors.warning} />
      <Text {...a11yLive()} style={[texts.small, styles.barText]}>
        {t('borrows.relay_avail_cached', { error: failure })}
      </Text>
      <Touch label={again} onPress={retry} style={styles.again}>
        <Text style={[texts.link, styles.underlined]}>{again}</Text>
      </Touch>
    </View>
  );
}

const styles = themedStyles(() => ({
  list: { gap: 10, paddingHorizontal: Spacing.md },
  head: { gap: Spacing.md, paddingTop: Spacing.xs, paddingBottom: Spacing.md },
  legend: { padding: 12, borderRadius: Radius.md, backgroundColor: Colors.bgCardDeep },
  block: { alignItems: 'center', gap: Spacing.md, padding: Spacing.lg },
  refreshing: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    borderRadius: Radius.md,
    backgroundColor: Colors.warningCard,
  },
  barText: { flex: 1, paddingVertical: Spacing.xs, color: Colors.warning },
  again: { justifyContent: 'center', minHeight: MIN_TAP_SIZE },
  underlined: { textDecorationLine: 'underline' },
}));
