/*
 * Holds the list of requests and carries out the decisions on them. Approving and rejecting both
 * go through settle, which marks the request busy, runs the call and, on success, drops the
 * request and loads the list again. The open rejection and its reason are state here as well.
 * Nothing loads by itself: isLoading starts as true and stays so until the caller has run load.
 */
import { useRef, useState } from 'react';

import { catalogRequests, type CatalogRequest } from '../../../api/catalogRequests';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/ToastProvider';
import { useSend } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { attempt } from '../../../utils/attempt';

const MOST = 50;

/** The books that wait for the administrators' decision. */
export function useCatalogRequests() {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const { send } = useSend();
  const [requests, setRequests] = useState<CatalogRequest[]>([]);
  const [isLoading, setLoading] = useState(true);
  const [isRefreshing, setRefreshing] = useState(false);
  // Several requests can be under decision at once. Each change builds a new Set, because React
  // would ignore the same one altered in place.
  const [busy, setBusy] = useState<ReadonlySet<string>>(new Set());
  const [rejected, setRejected] = useState<CatalogRequest | null>(null);
  const [reason, setReason] = useState('');
  const latest = useRef(0);

  const load = async () => {
    latest.current += 1;
    // Loads can overlap, and only the newest may write. If load 1 answers after load 2 has begun,
    // own is 1 and latest is 2, so it leaves the list and the flags to load 2.
    const own = latest.current;
    const answer = await attempt(() => catalogRequests.list({ limit: MOST }));
    if (own !== latest.current) return;
    if (answer?.success) setRequests(answer.data ?? []);
    if (!answer) showToast(t('admin.common.networkError'), 'error');
    setLoading(false);
    setRefreshing(false);
  };

  /** The request's buttons rest until the list is there anew. */
  const settle = async (uuid: string, decide: () => Promise<boolean>) => {
    setBusy((others) => new Set(others).add(uuid));
    if (await decide()) {
      // Taken out before the reload, so a decided request is gone even if that reload fails.
      setRequests((known) => known.filter((request) => request.uuid !== uuid));
      await load();
    }
    setBusy((all) => new Set([...all].filter((other) => other !== uuid)));
  };

  const approve = ({ uuid, title }: CatalogRequest) =>
    settle(uuid, async () => {
      const answer = await send(() => catalogRequests.approve(uuid), {
        key: uuid,
        refusal: t('admin.common.error'),
        failure: () => t('admin.common.networkError'),
      });
      if (answer) showToast(`"${title}" ajouté au catalogue`, 'success');
      return !!answer;
    });

  const askToApprove = (request: CatalogRequest) =>
    TeziAlert.show(
      t('admin.common.confirm'),
      `Voulez-vous ajouter "${request.title}" au catalogue ? Le prêt rétroactif sera activé automatiquement.`,
      [
        { text: t('admin.common.cancel'), style: 'cancel' },
        { text: t('admin.common.confirm'), onPress: () => approve(request) },
      ],
    );

  const openRejection = (request: CatalogRequest) => {
    setRejected(request);
    setReason('');
  };

  const reject = async () => {
    if (!rejected) return;
    const { uuid } = rejected;
    await settle(uuid, async () => {
      // A reason made of blanks only is sent as null.
      const answer = await attempt(() => catalogRequests.reject(uuid, reason.trim() || null));
      if (!answer) showToast(t('admin.common.networkError'), 'error');
      // False makes settle keep the request in the list, and the dialog stays open with its reason
      // for another try.
      if (!answer?.success) return false;
      showToast('Demande refusée', 'success');
      // Another request's dialog may have been opened meanwhile.
      setRejected((open) => (open?.uuid === uuid ? null : open));
      return true;
    });
  };

  return {
    requests,
    isLoading,
    isRefreshing,
    load,
    refresh: () => {
      setRefreshing(true);
      void load();
    },
    isBusy: ({ uuid }: CatalogRequest) => busy.has(uuid),
    askToApprove,
    rejected,
    reason,
    setReason,
    openRejection,
    closeRejection: () => setRejected(null),
    reject,
  };
}
