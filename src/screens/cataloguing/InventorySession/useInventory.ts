import { useEffect, useState } from 'react';

import { places, type Depot } from '../../../api/places';
import {
  retroactive,
  type InventoryScanItem,
  type InventoryScanSession,
  type InventoryTotals,
} from '../../../api/retroactive';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusy } from '../../../hooks/useBusy';
import { useSend } from '../../../hooks/useSend';
import { attempt } from '../../../utils/attempt';

/** Where the scanned copies are: a relay point's id, the head office, or with the member. */
export type Destination = number | 'office' | 'own';

export interface Summary {
  stats: InventoryTotals;
  items: InventoryScanItem[];
}

async function askForCurrent(): Promise<InventoryScanSession | null> {
  const answer = await attempt(retroactive.currentSession);
  return (answer?.success && answer.data) || null;
}

/** The member's session, which the service keeps open until it is finalized or abandoned. */
export function useInventory() {
  const { showToast } = useToast();
  const { send } = useSend();
  const [session, setSession] = useState<InventoryScanSession | null>(null);
  const [isLoading, setLoading] = useState(true);
  const [depots, setDepots] = useState<Depot[]>([]);
  const [summary, setSummary] = useState<Summary | null>(null);
  const [isBusy, run] = useBusy();

  useEffect(() => {
    void attempt(() => places.depots()).then((answer) => {
      if (answer?.success) setDepots(answer.data ?? []);
    });
    void askForCurrent().then((current) => {
      setSession(current);
      setLoading(false);
    });
  }, []);

  /** After a scan. A session abandoned meanwhile stays closed. */
  const reload = async () => {
    const current = await askForCurrent();
    setSession((shown) => shown && (current ?? shown));
  };

  const start = async (title: string, destination: Destination): Promise<boolean> => {
    const answer = await attempt(() =>
      retroactive.startSession({
        title,
        depotId: typeof destination === 'number' ? destination : null,
        isOrgCenter: destination === 'office',
      }),
    );
    if (!answer) showToast('Erreur lors du démarrage', 'error');
    if (!answer?.success) return false;
    setSession(await askForCurrent());
    showToast('Session démarrée !', 'success');
    return true;
  };

  const finalize = async () => {
    if (!session) return;
    const answer = await attempt(() => retroactive.finalizeSession(session.uuid));
    if (!answer) showToast('Erreur lors de la finalisation', 'error');
    if (!answer?.success) return;
    setSummary({ stats: answer.stats ?? session, items: answer.items ?? [] });
    setSession(null);
  };

  const abandon = async () => {
    if (!session?.uuid) {
      showToast('Erreur: session UUID manquant.', 'error');
      return;
    }
    const answer = await send(() => retroactive.abandonSession(session.uuid), {
      refusal: "Erreur lors de l'abandon.",
      failure: (error) => (error as Error).message,
    });
    if (!answer) return;
    setSession(null);
    showToast(answer.message || 'Session abandonnée', 'success');
  };

  const askToAbandon = () =>
    TeziAlert.show({
      title: 'Abandonner la session ?',
      message:
        'Les livres déjà scannés seront supprimés du catalogue. Cette action est irréversible.',
      icon: 'alert-triangle',
      buttons: [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Abandonner', style: 'destructive', onPress: abandon },
      ],
    });

  return {
    session,
    isLoading,
    depots,
    summary,
    closeSummary: () => setSummary(null),
    isBusy,
    run,
    reload,
    start,
    finalize: () => run(finalize),
    askToAbandon,
  };
}

export type Inventory = ReturnType<typeof useInventory>;
