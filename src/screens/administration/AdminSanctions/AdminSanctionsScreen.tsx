import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import {
  adminMembers,
  type SanctionHistory,
  type SuspendedMember,
} from '../../../api/adminMembers';
import { SegmentedTabs } from '../../../components/inputs/SegmentedTabs';
import { ListPage } from '../../../components/pages/ListPage';
import { Page } from '../../../components/pages/Page';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useStillHere } from '../../../hooks/useStillHere';
import { backToDashboard } from '../../../utils/backToDashboard';
import { HistorySheet } from './HistorySheet';
import { MemberSearch } from './MemberSearch';
import { SuspendedCard } from './SuspendedCard';
import { SuspensionSheet, type Suspect } from './SuspensionSheet';

type Tab = 'suspended' | 'suspend';

export function AdminSanctionsScreen() {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const isStillHere = useStillHere();
  const [tab, setTab] = useState<Tab>('suspended');
  const [search, setSearch] = useState('');
  const [suspect, setSuspect] = useState<Suspect | null>(null);
  const [history, setHistory] = useState<SanctionHistory | null>(null);
  const list = usePaginatedList({
    key: ['admin', 'sanctions'],
    fetcher: adminMembers.suspended,
    pageSize: Infinity,
    shows: ['members'],
  });

  const reactivate = ({ uuid, name }: SuspendedMember) =>
    ask(
      'Réactiver ce membre ?',
      `${name} pourra à nouveau se connecter et utiliser l'application.`,
      {
        yes: 'Réactiver',
        onYes: async () => {
          const answer = await send(() => adminMembers.reactivate(uuid), { key: uuid });
          if (answer) showToast(answer.message || 'Membre réactivé.');
        },
      },
    );
  const openHistory = async ({ uuid }: SuspendedMember) => {
    const answer = await send(() => adminMembers.sanctionsOf(uuid), {
      key: `history ${uuid}`,
      refusal: "Impossible de charger l'historique",
    });
    if (answer?.data && isStillHere()) setHistory(answer.data);
  };

  const tabs = (
    <SegmentedTabs
      tabs={[
        { key: 'suspended', label: list.isKnown ? `Suspendus (${list.data.length})` : 'Suspendus' },
        { key: 'suspend', label: 'Suspendre un membre' },
      ]}
      activeKey={tab}
      onTabPress={setTab}
    />
  );
  const page = {
    right: false,
    onBack: () => backToDashboard(navigation),
    backLabel: 'Retour au tableau de bord admin',
  };
  return (
    <>
      {tab === 'suspended' ? (
        <ListPage
          {...page}
          list={list}
          keyOf={({ uuid }) => uuid}
          renderItem={({ item }) => (
            <SuspendedCard
              member={item}
              isBusy={isBusy(item.uuid)}
              onHistory={() => void openHistory(item)}
              onReactivate={() => reactivate(item)}
            />
          )}
          empty={{ icon: 'shield', title: 'Aucun membre suspendu.' }}
          end={null}
        >
          {tabs}
        </ListPage>
      ) : (
        <Page {...page}>
          {tabs}
          <MemberSearch typed={search} onType={setSearch} onPick={setSuspect} />
        </Page>
      )}
      <SuspensionSheet
        suspect={suspect}
        onClose={() => setSuspect(null)}
        onSuspended={() => {
          setSuspect(null);
          setTab('suspended');
        }}
      />
      <HistorySheet history={history} onClose={() => setHistory(null)} />
    </>
  );
}
