import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { apiErrorMessage } from '../../../api/client/errors';
import { followUp, normRow, type SuiviFigures, type SuiviTab } from '../../../api/followUp';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { Page } from '../../../components/pages/Page';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { untilSearched, useTypingPause } from '../../../hooks/useTypingPause';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { backToDashboard } from '../../../utils/backToDashboard';
import { CoverageView, type CoverageChoice } from './CoverageView';
import { FollowUpStatistics, type WithFigures } from './FollowUpStatistics';
import { HoldersView, type HolderChoice } from './HoldersView';
import { RequestsView } from './RequestsView';

type Mode = 'requests' | 'actors' | 'coverage';

export function AdminSuiviBorrowsScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const [mode, setMode] = useState<Mode>('requests');
  // Kept here, since each view unmounts when the member changes to another.
  const [areFiguresOpen, setFiguresOpen] = useState(true);
  const [isBreakdownOpen, setBreakdownOpen] = useState(true);
  const [holderChoice, setHolderChoice] = useState<HolderChoice>({
    filter: 'all',
    sort: 'congestion',
  });
  const [coverageChoice, setCoverageChoice] = useState<CoverageChoice>({
    view: 'liste',
    radius: 3,
    layers: ['relays', 'proposals'],
  });
  const [figures, setFigures] = useState<SuiviFigures>({});
  const withFigures: WithFigures = async (ask) => {
    const answer = await ask();
    if (!answer.success) return answer;
    const { kpis, tabs, reminderDays } = answer.data ?? {};
    setFigures((known) => ({ kpis, tabs, reminderDays: reminderDays || known.reminderDays }));
    return answer;
  };
  const requests = useRequests(withFigures);

  const statistics = (
    <FollowUpStatistics
      kpis={figures.kpis}
      isOpen={areFiguresOpen}
      onToggle={() => setFiguresOpen(!areFiguresOpen)}
      isBreakdownOpen={isBreakdownOpen}
      onToggleBreakdown={() => setBreakdownOpen(!isBreakdownOpen)}
    />
  );
  return (
    <Page right={false} onBack={() => backToDashboard(navigation)}>
      <SegmentedTabs<Mode>
        tabs={[
          { key: 'requests', label: t('suivi.modeRequests'), icon: 'list' },
          { key: 'actors', label: t('suivi.modeActors'), icon: 'users' },
          { key: 'coverage', label: t('suivi.modeCoverage'), icon: 'map-pin' },
        ]}
        activeKey={mode}
        onTabPress={setMode}
      />
      {mode === 'requests' && <RequestsView {...requests} {...figures} statistics={statistics} />}
      {mode === 'actors' && (
        <HoldersView
          choice={holderChoice}
          onChoose={setHolderChoice}
          withFigures={withFigures}
          statistics={statistics}
        />
      )}
      {mode === 'coverage' && (
        <CoverageView
          choice={coverageChoice}
          onChoose={setCoverageChoice}
          withFigures={withFigures}
        />
      )}
    </Page>
  );
}

const PAGE_SIZE = 20;

function useRequests(withFigures: WithFigures) {
  const [tab, setTab] = useState<SuiviTab>('atrier');
  const [search, setSearch] = useState('');
  const q = useTypingPause(search).trim();
  const list = usePaginatedList({
    key: ['requests to follow up', tab, q],
    fetcher: async (page) => {
      const answer = await withFigures(() => followUp.requests({ tab, page, limit: PAGE_SIZE, q }));
      const { rows, pagination } = answer.data ?? {};
      return { ...answer, data: rows?.map(normRow), pagination };
    },
    pageSize: PAGE_SIZE,
    keyOf: ({ borrowUuid }) => borrowUuid,
    shows: ['loans'],
    failure: apiErrorMessage,
  });
  return { list: untilSearched(list, search, q), tab, onTab: setTab, search, onSearch: setSearch };
}
