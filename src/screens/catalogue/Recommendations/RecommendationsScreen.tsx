import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ScreenHeader } from '../../../components/pages/ScreenHeader';
import { StrategyTooltip } from '../../../components/book/StrategyTooltip';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { getStrategyExplainer, type StrategyFilter } from '../../../utils/recommendationStrategies';
import { ExplanationSheet } from './StrategiesSheet';
import { FilterBar } from './StrategyBar';
import { Notice } from './ListNotice';
import { RecommendationList } from './RecommendationList';
import { RecommendationSkeletonCard } from './RecommendationCard';
import { RecomputeButton } from './RecomputeButton';
import { SortSheet } from './RecommendationSortSheet';
import { arranged, SORT_OPTIONS, type RecommendationSort } from './arrangement';
import { useRecommendationList } from './useRecommendationList';

/** The books that the service suggests to the member, and why. */
export function RecommendationsScreen() {
  const navigation = useAppNavigation();
  const { rows, error, isLoading, ...list } = useRecommendationList();
  const [filter, setFilter] = useState<StrategyFilter>('all');
  const [sort, setSort] = useState<RecommendationSort>('score');
  const [sheet, setSheet] = useState<'sort' | 'explanation' | null>(null);
  const [explained, setExplained] = useState<string | null>(null);
  const closeSheet = () => setSheet(null);

  const explain = (strategy?: string | null) => {
    if (strategy && getStrategyExplainer(strategy)) setExplained(strategy);
    // "Pour vous" has no explanation of its own.
    else setSheet('explanation');
  };

  const none =
    rows.length === 0 ? (
      <EmptyState
        icon="sparkles"
        title="Aucune recommandation pour le moment"
        subtitle="Empruntez quelques livres pour recevoir des suggestions personnalisées"
        action={() => navigation.navigate('Catalogue')}
        actionLabel="Parcourir le catalogue"
      />
    ) : (
      <Notice
        tone="gold"
        icon="filter"
        title="Aucune recommandation de ce type pour le moment"
        text="Essayez un autre filtre ou affichez toutes vos recommandations."
        action={{
          icon: 'sparkles',
          label: 'Voir toutes',
          spoken: 'Voir toutes les recommandations',
          onPress: () => setFilter('all'),
        }}
      />
    );

  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <ScreenHeader
        title="Recommandations"
        subtitle="Sur mesure, selon vos lectures"
        onBack={() => navigation.goBack()}
        showBell={false}
        right={<RecomputeButton isBusy={list.isRecomputing} onPress={list.recompute} />}
      />
      {!isLoading && !error && rows.length > 0 && (
        <FilterBar
          filter={filter}
          onFilter={setFilter}
          sortLabel={SORT_OPTIONS.find(({ key }) => key === sort)?.label ?? 'Pertinence'}
          onOpenSort={() => setSheet('sort')}
          onOpenExplanation={() => setSheet('explanation')}
        />
      )}
      {isLoading ? (
        <Skeletons />
      ) : error ? (
        <ScrollView contentContainerStyle={styles.failure}>
          <Notice
            tone="danger"
            icon="alert-triangle"
            title="Une erreur est survenue"
            text={error}
            action={{
              icon: 'refresh-cw',
              label: 'Réessayer',
              spoken: 'Réessayer le chargement des recommandations',
              onPress: list.retry,
            }}
          />
        </ScrollView>
      ) : (
        <RecommendationList
          all={rows}
          shown={arranged(rows, filter, sort)}
          empty={<View style={styles.none}>{none}</View>}
          isRefreshing={list.isRefreshing}
          onRefresh={list.refresh}
          onOpen={(bookUuid) => navigation.navigate('BookDetail', { bookUuid })}
          onBadgePress={explain}
        />
      )}
      <SortSheet visible={sheet === 'sort'} sort={sort} onSort={setSort} onClose={closeSheet} />
      <ExplanationSheet visible={sheet === 'explanation'} onClose={closeSheet} />
      <StrategyTooltip strategy={explained} onClose={() => setExplained(null)} />
    </SafeAreaView>
  );
}

function Skeletons() {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="Chargement en cours"
      style={styles.skeletons}
    >
      {Array.from({ length: 5 }, (_, place) => (
        <RecommendationSkeletonCard key={place} />
      ))}
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  skeletons: { flex: 1, overflow: 'hidden', padding: Spacing.md },
  failure: { flexGrow: 1, justifyContent: 'center' },
  none: { flex: 1, justifyContent: 'center' },
}));
