import { View } from 'react-native';

import { followUp } from '../../../api/followUp';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { Card } from '../../../components/lists/Card';
import { Skeletons } from '../../../components/lists/PaginatedFlatList';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { EmptyState } from '../../../components/pages/EmptyState';
import { useRecord } from '../../../hooks/useRecord';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius, Spacing } from '../../../theme/tokens';
import { ChoiceLine } from './ChoiceLine';
import { CoverageList } from './CoverageList';
import { CoverageMap } from './CoverageMap';
import type { WithFigures } from './FollowUpStatistics';

const RADII = [1, 2, 3, 5, 8, 10, 15, 20];

type Layer = 'relays' | 'proposals';

export interface CoverageChoice {
  view: 'liste' | 'carte';
  radius: number;
  layers: Layer[];
}

interface Props {
  choice: CoverageChoice;
  onChoose: (choice: CoverageChoice) => void;
  withFigures: WithFigures;
}

export function CoverageView({ choice, onChoose, withFigures }: Props) {
  const { t } = useLanguage();
  const { view, radius, layers } = choice;
  const isMap = view === 'carte';
  const record = useRecord(
    ['relay coverage', radius],
    () => withFigures(() => followUp.coverage(radius)),
    { freshFor: 0, refusal: t('suivi.loadError') },
  );
  const { data, isLoading, failure, retry } = record;
  const { coverage = {} } = data ?? {};
  const { relays, zones } = coverage.map ?? {};
  const toggle = (layer: Layer) =>
    layers.includes(layer) ? layers.filter((each) => each !== layer) : [...layers, layer];
  return (
    <>
      <SegmentedTabs<CoverageChoice['view']>
        tabs={[
          { key: 'liste', label: t('suivi.covSubList'), icon: 'list' },
          { key: 'carte', label: t('suivi.covSubMap'), icon: 'map' },
        ]}
        activeKey={view}
        onTabPress={(next) => onChoose({ ...choice, view: next })}
      />
      <View style={styles.choices}>
        <ChoiceLine
          label={t('suivi.covRadiusLabel')}
          options={RADII.map((n) => [n, t('suivi.covRadiusChip', { n })] as const)}
          chosen={radius}
          onChoose={(next) => onChoose({ ...choice, radius: next })}
        />
        {isMap && (
          <ChoiceLine<Layer>
            label={t('suivi.covFilterLabel')}
            options={[
              ['relays', t('suivi.covFilterRelays')],
              ['proposals', t('suivi.covFilterProposals')],
            ]}
            chosen={layers}
            onChoose={(layer) => onChoose({ ...choice, layers: toggle(layer) })}
          />
        )}
      </View>
      {isLoading ? (
        <View style={styles.waiting}>
          <Skeletons renderer={CoveragePlaceholder} count={isMap ? 3 : 4} />
        </View>
      ) : failure !== null ? (
        <EmptyState
          icon="alert-triangle"
          title={t('suivi.loadError')}
          subtitle={failure}
          action={retry}
          actionLabel={t('suivi.retry')}
        />
      ) : !isMap ? (
        <CoverageList coverage={coverage} record={record} />
      ) : relays || zones ? (
        <CoverageMap
          coverage={coverage}
          showRelays={layers.includes('relays')}
          showProposals={layers.includes('proposals')}
        />
      ) : (
        <EmptyState
          icon="map-pin"
          title={t('suivi.covMapEmptyTitle')}
          subtitle={t('suivi.covMapEmptySub')}
        />
      )}
    </>
  );
}

const CoveragePlaceholder = () => (
  <Card style={styles.card}>
    <View style={layout.row}>
      <SkeletonBlock width={14} height={14} borderRadius={7} />
      <View style={styles.lines}>
        <SkeletonBlock width="60%" height={15} />
        <SkeletonBlock width="40%" height={12} />
      </View>
      <SkeletonBlock width={90} height={22} borderRadius={6} />
    </View>
    <SkeletonBlock width="80%" height={12} />
    <View style={[layout.row, styles.cells]}>
      {['demand', 'waiting', 'members', 'gap'].map((cell) => (
        <SkeletonBlock key={cell} height={32} borderRadius={Radius.sm} style={styles.cell} />
      ))}
    </View>
    <SkeletonBlock width="70%" height={12} />
    <SkeletonBlock width="55%" height={12} />
  </Card>
);

const styles = themedStyles(() => ({
  choices: { gap: Spacing.sm, paddingVertical: Spacing.sm, paddingLeft: Spacing.md },
  waiting: { flex: 1, overflow: 'hidden', paddingHorizontal: Spacing.md },
  card: { gap: 12, padding: 12 },
  lines: { flex: 1, gap: 6 },
  cells: { flexWrap: 'wrap' },
  cell: { flexGrow: 1, flexBasis: '46%' },
}));
