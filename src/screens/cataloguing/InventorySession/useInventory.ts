import { useState } from 'react';

import {
  cataloguing,
  type InventoryScanItem,
  type InventoryScanSession,
  type InventoryTotals,
} from '../../../api/cataloguing';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';

export interface Summary {
  stats: InventoryTotals;
  items: InventoryScanItem[];
}

/** The member's session, which the service keeps open until it is finalized or abandoned. */
export function useInventory(onFinalized: (summary: Summary) => void) {
  const { showToast } = useToast();
  const { send } = useSend();
  const [isBusy, run] = useBusy();
  const current = useRecord(['inventorySession'], cataloguing.currentSession, {
    shows: ['inventory'],
    onlyNew: true,
  });
  const [session, setSession] = useState<InventoryScanSession | null>(null);
  const [closed, setClosed] = useState('');
  // An answer without a session does not close the open one, nor does a late answer reopen a closed one.
  const { data } = current;
  if (data && data !== session && data.uuid !== closed) setSession(data);
  // Set when closing seems to have failed. If the service then has no session, it was closed after all.
  const [doubted, setDoubted] = useState<{ uuid: string; summary?: Summary }>();

  const close = (uuid: string) => {
    setClosed(uuid);
    setSession(null);
  };
  if (doubted && session?.uuid === doubted.uuid && current.answer && !data) {
    close(doubted.uuid);
    if (doubted.summary) onFinalized(doubted.summary);
  }
  const finalize = async (finished: InventoryScanSession) => {
    const { uuid } = finished;
    // A lost answer brings no summary: the open session has the same figures.
    const known: Summary = { stats: finished, items: finished.items ?? [] };
    let isRefused = false;
    const request = async () => {
      const outcome = await cataloguing.finalizeSession(uuid);
      isRefused = !outcome.success;
      return outcome;
    };
    const answer = await send(request, { failure: { cut: 'Erreur lors de la finalisation' } });
    if (!answer) return setDoubted({ uuid, summary: isRefused ? undefined : known });
    close(uuid);
    onFinalized({ stats: answer.stats ?? known.stats, items: answer.items ?? known.items });
  };
  const abandon = async ({ uuid }: InventoryScanSession) => {
    setDoubted(undefined);
    const answer = await send(() => cataloguing.abandonSession(uuid), {
      refusal: "Erreur lors de l'abandon.",
      failure: (error) => (error as Error).message || "Erreur lors de l'abandon.",
    });
    if (!answer) return setDoubted({ uuid });
    close(uuid);
    showToast(answer.message || 'Session abandonnée');
  };
  const askToAbandon = () =>
    ask(
      'Abandonner la session ?',
      'Les livres déjà scannés seront supprimés du catalogue. Cette action est irréversible.',
      {
        yes: 'Abandonner',
        onYes: () => run(async () => session && abandon(session)),
        isDestructive: true,
        icon: 'alert-triangle',
      },
    );

  return {
    session,
    record: current,
    isBusy,
    run,
    reload: current.refresh,
    finalize: () => run(async () => session && finalize(session)),
    askToAbandon,
  };
}
