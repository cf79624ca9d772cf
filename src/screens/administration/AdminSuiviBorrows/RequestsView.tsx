import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';

import { apiErrorMessage } from '../../../api/client/errors';
import { followUp, type SuiviFigures, type SuiviRow, type SuiviTab } from '../../../api/followUp';
import { SearchField } from '../../../components/inputs/SearchField';
import { SegmentedTabs, type Tab } from '../../../components/inputs/SegmentedTabs';
import { ListPage } from '../../../components/pages/ListPage';
import { useToast } from '../../../feedback/useToast';
import type { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { RequestCard, RequestPlaceholder } from './RequestCard';
import { RequestDecision, type Decision } from './RequestDecision';

const USUAL_REMINDER_DAYS = 5;

interface Props extends SuiviFigures {
  list: ReturnType<typeof usePaginatedList<SuiviRow>>;
  tab: SuiviTab;
  onTab: (tab: SuiviTab) => void;
  search: string;
  onSearch: (text: string) => void;
  statistics: ReactNode;
}

export function RequestsView({
  list,
  tab,
  onTab,
  search,
  onSearch,
  statistics,
  tabs = {},
  reminderDays = USUAL_REMINDER_DAYS,
}: Props) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [decision, setDecision] = useState<Decision | null>(null);

  const remind = async (row: SuiviRow) => {
    const { borrowUuid } = row;
    if (!borrowUuid || isBusy()) return;
    const answer = await send(() => followUp.remind(borrowUuid), {
      key: borrowUuid,
      refusal: t('suivi.actionError'),
      failure: apiErrorMessage,
    });
    if (answer) showToast(answer.message || t('suivi.actionDone'));
  };

  const choices: Tab<SuiviTab>[] = [
    { key: 'atrier', label: t('suivi.tabAtraiter'), icon: 'send', badge: tabs.atraiter },
    {
      key: 'sansreponse',
      label: t('suivi.tabSansreponse'),
      icon: 'clock',
      badge: tabs.sansreponse,
    },
    { key: 'fallback', label: t('suivi.tabFallback'), icon: 'package', badge: tabs.fallback },
    {
      key: 'historique',
      label: t('suivi.tabHistorique'),
      icon: 'clipboard',
      badge: tabs.historique,
    },
  ];
  const hint = {
    atrier: t('suivi.hintAtraiter'),
    sansreponse: t('suivi.hintSansreponse', { n: reminderDays }),
    fallback: t('suivi.hintFallback'),
    historique: null,
  }[tab];
  return (
    <>
      <ListPage
        embedded
        list={list}
        keyOf={({ borrowUuid }, index) => borrowUuid ?? `row-${index}`}
        renderItem={({ item }) => (
          <RequestCard
            row={item}
            isOpen={tab !== 'historique' && item.status === 'pending'}
            isReminding={!!item.borrowUuid && isBusy(item.borrowUuid)}
            isBlocked={isBusy()}
            onRemind={() => remind(item)}
            onDecide={(kind) => setDecision({ kind, row: item })}
          />
        )}
        skeleton={RequestPlaceholder}
        empty={{
          icon: 'inbox',
          title: t('suivi.emptyTitle'),
          subtitle: t('suivi.emptySub'),
        }}
        keepsPlace
        header={
          <View style={styles.header}>
            {statistics}
            <SearchField
              value={search}
              onChangeText={onSearch}
              placeholder={t('suivi.searchPlaceholder')}
              accessibilityLabel={t('suivi.searchPlaceholder')}
              clearLabel={t('suivi.searchClear')}
              maxLength={60}
            />
            <SegmentedTabs tabs={choices} activeKey={tab} onTabPress={onTab} />
            {hint && <Text style={[texts.small, texts.italic]}>{hint}</Text>}
          </View>
        }
      />
      <RequestDecision decision={decision} onClose={() => setDecision(null)} />
    </>
  );
}

const styles = themedStyles(() => ({
  header: { gap: Spacing.sm, paddingBottom: Spacing.xs },
}));
