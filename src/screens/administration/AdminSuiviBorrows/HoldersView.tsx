import type { ReactNode } from 'react';
import { View } from 'react-native';

import { countOf, followUp, type SuiviActor } from '../../../api/followUp';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { ListPage } from '../../../components/pages/ListPage';
import { useRecord } from '../../../hooks/useRecord';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { ChoiceLine } from './ChoiceLine';
import type { WithFigures } from './FollowUpStatistics';
import { HolderCard, HolderPlaceholder } from './HolderCard';

type Filter = 'all' | 'depots' | 'relays' | 'standards';
type Sort = 'congestion' | 'stock' | 'demandes';

export interface HolderChoice {
  filter: Filter;
  sort: Sort;
}

const isShown: Record<Filter, (actor: SuiviActor) => boolean> = {
  all: () => true,
  depots: ({ actorKind }) => actorKind === 'depot',
  relays: ({ actorKind, isRelayMember }) => actorKind === 'member' && !!isRelayMember,
  standards: ({ actorKind, isRelayMember }) => actorKind === 'member' && !isRelayMember,
};

/** The service sorts by congestion: equal figures keep that order. */
const figureOf: Record<Sort, (actor: SuiviActor) => number> = {
  congestion: () => 0,
  stock: ({ stockees }) => countOf(stockees),
  demandes: ({ demandesEnAttente }) => countOf(demandesEnAttente),
};

const chosenHolders = (actors: SuiviActor[], { filter, sort }: HolderChoice) =>
  actors.filter(isShown[filter]).sort((a, b) => figureOf[sort](b) - figureOf[sort](a));

interface Props {
  choice: HolderChoice;
  onChoose: (choice: HolderChoice) => void;
  withFigures: WithFigures;
  statistics: ReactNode;
}

export function HoldersView({ choice, onChoose, withFigures, statistics }: Props) {
  const { t } = useLanguage();
  const record = useRecord(['holders to follow up'], () => withFigures(followUp.actors), {
    shows: ['loans', 'copies'],
    refusal: t('suivi.loadError'),
  });
  const { data, failure } = record;
  const actors = (failure === null && data?.actors) || [];
  const filters: [Filter, string][] = [
    ['all', t('suivi.filterAll')],
    ['depots', t('suivi.filterDepots')],
    ['relays', t('suivi.filterRelays')],
    ['standards', t('suivi.filterStandards')],
  ];
  const sorts: [Sort, string][] = [
    ['congestion', t('suivi.sortCongestion')],
    ['stock', t('suivi.sortStock')],
    ['demandes', t('suivi.sortDemandes')],
  ];
  return (
    <ListPage
      embedded
      list={{ ...listOfRecord(record, chosenHolders(actors, choice)), error: failure }}
      keyOf={({ actorKey, actorId }, index) => actorKey ?? `actor-${actorId ?? index}`}
      renderItem={({ item }) => <HolderCard actor={item} />}
      skeleton={HolderPlaceholder}
      skeletonCount={5}
      empty={{
        icon: 'users',
        title: t('suivi.emptyActorsTitle'),
        subtitle: t('suivi.emptyFilterActorsSub'),
      }}
      failure={{
        icon: 'alert-triangle',
        title: t('suivi.loadError'),
        actionLabel: t('suivi.retry'),
      }}
      end={null}
      keepsPlace
      header={
        <View style={styles.header}>
          {statistics}
          <ChoiceLine
            label={t('suivi.filterLabel')}
            spoken={t('suivi.filterLabel')}
            options={filters}
            chosen={choice.filter}
            onChoose={(filter) => onChoose({ ...choice, filter })}
          />
          <ChoiceLine
            label={t('suivi.sortLabel')}
            options={sorts}
            chosen={choice.sort}
            onChoose={(sort) => onChoose({ ...choice, sort })}
          />
        </View>
      }
    />
  );
}

const styles = themedStyles(() => ({
  header: { gap: Spacing.sm, paddingBottom: Spacing.xs },
}));
