import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { catalogRequests, type CatalogRequest } from '../../../api/catalogRequests';
import { ListPage } from '../../../components/pages/ListPage';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { backToDashboard } from '../../../utils/backToDashboard';
import { useAdmission } from '../shared/useAdmission';
import { CatalogRequestCard, RequestPlaceholder } from './CatalogRequestCard';
import { RejectRequestSheet } from './RejectRequestSheet';

const MOST_LOADED = 50;

export function AdminCatalogRequestsScreen() {
  const { t } = useLanguage();
  const navigation = useNavigation();
  const { send, isBusy } = useSend();
  const [rejected, setRejected] = useState<CatalogRequest | null>(null);
  const list = usePaginatedList({
    key: ['catalogRequests'],
    fetcher: () => catalogRequests.list({ limit: MOST_LOADED }),
    pageSize: Infinity,
    shows: ['requests'],
    autoFetch: useAdmission('admin'),
  });

  const settle = async (
    { uuid }: CatalogRequest,
    decide: () => ReturnType<typeof catalogRequests.approve>,
    done: string,
  ) => {
    const answer = await send(decide, {
      key: uuid,
      done,
      refusal: t('admin.common.error'),
      failure: () => t('admin.common.networkError'),
    });
    if (answer) list.change((requests) => requests.filter((request) => request.uuid !== uuid));
    return !!answer;
  };

  const askToApprove = (request: CatalogRequest) =>
    ask(
      t('admin.common.confirm'),
      `Voulez-vous ajouter "${request.title}" au catalogue ? Le prêt rétroactif sera activé automatiquement.`,
      {
        no: t('admin.common.cancel'),
        yes: t('admin.common.confirm'),
        onYes: () =>
          settle(
            request,
            () => catalogRequests.approve(request.uuid),
            `"${request.title}" ajouté au catalogue`,
          ),
      },
    );
  const reject = async (request: CatalogRequest, reason: string) => {
    const isDone = await settle(
      request,
      () => catalogRequests.reject(request.uuid, reason.trim() || null),
      'Demande refusée',
    );
    // Meanwhile the member may have opened the sheet for another request.
    if (isDone) setRejected((open) => (open?.uuid === request.uuid ? null : open));
  };
  return (
    <>
      <ListPage
        right={false}
        onBack={() => backToDashboard(navigation)}
        list={list}
        renderItem={({ item }) => (
          <CatalogRequestCard
            request={item}
            isBusy={isBusy(item.uuid)}
            onApprove={() => askToApprove(item)}
            onReject={() => setRejected(item)}
          />
        )}
        skeleton={RequestPlaceholder}
        empty={{ icon: 'inbox', title: t('admin.common.empty') }}
      />
      <RejectRequestSheet
        request={rejected}
        isBusy={!!rejected && isBusy(rejected.uuid)}
        onClose={() => setRejected(null)}
        onReject={reject}
      />
    </>
  );
}
