import { useState } from 'react';

import { catalogRequests, type CatalogRequest } from '../../../api/catalogRequests';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ListPage } from '../../../components/pages/ListPage';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { backToDashboard } from '../../../utils/backToDashboard';
import { useAdmission } from '../shared/useAdmission';
import { RejectionSheet } from './RejectionSheet';
import { RequestCard, RequestPlaceholder } from './RequestCard';

const MOST = 50;

/** The books that members would like to see in the catalogue, for the administrators to decide. */
export function AdminCatalogRequestsScreen() {
  const { t } = useLanguage();
  const navigation = useAppNavigation();
  const { send, isBusy } = useSend();
  const [rejected, setRejected] = useState<CatalogRequest | null>(null);
  const list = usePaginatedList({
    key: ['catalogRequests'],
    fetcher: () => catalogRequests.list({ limit: MOST }),
    pageSize: Infinity,
    shows: ['requests'],
    autoFetch: useAdmission('admin'),
  });

  /** What is decided goes at once; the list then loads again by itself. */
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
    // Another request's sheet may have been opened meanwhile.
    if (isDone) setRejected((open) => (open?.uuid === request.uuid ? null : open));
  };
  return (
    <>
      <ListPage
        title={t('admin.catalogRequests.title')}
        right={false}
        onBack={() => backToDashboard(navigation)}
        list={list}
        renderItem={({ item }) => (
          <RequestCard
            request={item}
            isBusy={isBusy(item.uuid)}
            onApprove={() => askToApprove(item)}
            onReject={() => setRejected(item)}
          />
        )}
        skeleton={RequestPlaceholder}
        empty={{ icon: 'inbox', title: t('admin.common.empty') }}
      />
      <RejectionSheet
        request={rejected}
        isBusy={!!rejected && isBusy(rejected.uuid)}
        onClose={() => setRejected(null)}
        onReject={reject}
      />
    </>
  );
}
