import { useState } from 'react';

import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { handovers } from '../../../api/handovers';
import { ListPage } from '../../../components/pages/ListPage';
import { Page } from '../../../components/pages/Page';
import { PageNotice } from '../../../components/pages/PageNotice';
import { LONG_TOAST_MS } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';
import { requestFacts } from '../shared/loanTexts';
import { UnavailableSheet } from '../shared/UnavailableSheet';
import { useCodePage } from '../shared/useCodePage';
import { PickupRequestCard } from './PickupRequestCard';

/** When the first path fails, a second one gives the same requests with fewer facts about the members. */
async function askForRequests() {
  const answer = await borrows.incoming().catch(() => null);
  return answer?.success ? answer : borrows.requests();
}

export function PickupRequestsScreen() {
  const { user } = useAuth();
  const isRelay = !!user?.is_relay_member;
  const list = usePaginatedList({
    key: ['pickupRequests'],
    fetcher: askForRequests,
    pageSize: Infinity,
    shows: ['loans'],
    refusal: 'Impossible de charger les demandes.',
    failure: apiErrorMessage,
  });
  const { isAsking, askForCode } = usePickupCode(isRelay);
  const [postponed, setPostponed] = useState<Borrow | null>(null);

  if (list.loading) {
    return (
      <Page right={false}>
        <PageNotice isWaiting />
      </Page>
    );
  }
  return (
    <>
      <ListPage
        right={false}
        list={list}
        renderItem={({ item }) => (
          <PickupRequestCard
            request={item}
            isAtRelayPoint={isRelay}
            isBusy={isAsking(item.uuid)}
            disabled={isAsking()}
            onHandOver={() => askForCode(item)}
            onPostpone={() => setPostponed(item)}
          />
        )}
        empty={{
          icon: 'inbox',
          title: 'Aucune demande en attente',
          subtitle:
            "Lorsqu'un membre demandera à récupérer un de vos livres, la demande apparaîtra ici avec un bouton pour générer le QR de remise.",
        }}
        failure={{ action: () => void list.onRefresh() }}
        end={null}
      />
      <UnavailableSheet request={postponed} onClose={() => setPostponed(null)} />
    </>
  );
}

function usePickupCode(isRelay: boolean) {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const openCode = useCodePage();

  const askForCode = async (request: Borrow) => {
    const ask = isRelay ? handovers.relayHandover : handovers.handover;
    const answer = await send(() => ask(request.uuid), {
      key: request.uuid,
      feel: 'success',
      refusal: 'Impossible de générer le QR de remise.',
      failure: apiErrorMessage,
    });
    if (!answer) return;
    const { name, title } = requestFacts(request);
    const { instruction, bookTitle } = answer.data ?? {};
    const isShown = openCode({
      mode: 'peer-handover',
      borrowUuid: request.uuid,
      qrData: answer.data ?? {},
      instruction:
        instruction ||
        (isRelay
          ? "Montrez ce QR à l'emprunteur pour confirmer la récupération au point relais."
          : `Montrez ce QR à ${name || "l'emprunteur"} lors de la remise physique.`),
      bookTitle: bookTitle || title,
    });
    if (!isShown) return;
    showToast("QR de remise généré — présentez-le à l'emprunteur.", 'success', LONG_TOAST_MS);
  };
  return { isAsking: isBusy, askForCode };
}
