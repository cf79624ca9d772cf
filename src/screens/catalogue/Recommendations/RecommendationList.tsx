import type { ReactElement } from 'react';
import { FlatList, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Recommendation } from '../../../api/recommendations';
import { Icon } from '../../../components/icons/Icon';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { resolveStrategyBadge } from '../../../utils/recommendationStrategies';
import { RecommendationCard } from './RecommendationCard';

interface Props {
  /** All that the service recommends, in its order: what the summary speaks of. */
  all: Recommendation[];
  shown: Recommendation[];
  /** Stands for an empty list. */
  empty: ReactElement;
  isRefreshing: boolean;
  onRefresh: () => void;
  onOpen: (bookUuid: string) => void;
  onBadgePress: (strategy?: string | null) => void;
}

function summaryOf(all: Recommendation[]): string {
  const count = `${all.length} recommandation${all.length > 1 ? 's' : ''}`;
  const main = all[0]?.strategy;
  if (!main) return count;
  return `${count} · surtout basées sur la ${resolveStrategyBadge(main).label.toLowerCase()}`;
}

export function RecommendationList({
  all,
  shown,
  empty,
  isRefreshing,
  onRefresh,
  onOpen,
  onBadgePress,
}: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <FlatList
      data={shown}
      keyExtractor={(recommendation) => recommendation.book_uuid}
      renderItem={({ item }) => (
        <RecommendationCard recommendation={item} onOpen={onOpen} onBadgePress={onBadgePress} />
      )}
      ListHeaderComponent={
        all.length > 0 ? (
          <View style={styles.summary}>
            <Icon name="sparkles" size={14} color={Colors.gold} style={styles.sparkles} />
            <Text style={styles.text}>{summaryOf(all)}</Text>
          </View>
        ) : null
      }
      ListEmptyComponent={empty}
      contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={onRefresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
    />
  );
}

const styles = themedStyles(() => ({
  list: { flexGrow: 1, padding: Spacing.md, paddingTop: 12 },
  summary: { flexDirection: 'row', gap: 6, marginBottom: 10 },
  // Level with the first line.
  sparkles: { marginTop: 2 },
  text: {
    flex: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
  },
}));
