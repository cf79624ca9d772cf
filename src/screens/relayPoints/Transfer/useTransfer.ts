import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

import type { Book } from '../../../api/books';
import type { ApiResponse } from '../../../api/client/api';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage } from '../../../api/client/errors';
import { copies } from '../../../api/copies';
import {
  transfers,
  type ParcelCode,
  type ParcelType,
  type TransferTarget,
} from '../../../api/transfers';
import { LONG_TOAST_MS } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useFailureToast } from '../../../hooks/useSend';
import { useStillHere } from '../../../hooks/useStillHere';
import { whileSignedIn } from '../../../platform/device/signedIn';
import { useAuth } from '../../../session/AuthProvider';
import { copyRefusal } from '../../../utils/copyRefusal';
import { haptic } from '../../../utils/haptic';
import { copyToPass } from './copyToPass';
import type { ReceiverKind } from './useReceivers';

const REFUSALS = {
  in_movement:
    "L'un des exemplaires sélectionnés est actuellement emprunté. Retournez-le avant de le transférer.",
  withdrawn:
    "L'un des exemplaires a été retiré par un autre administrateur. Actualisation de la liste…",
};

export interface TransferOrder {
  /** Uuids of titles, in the order in which they were chosen. */
  books: string[];
  kind: ReceiverKind;
  receiver: TransferTarget['toId'];
  mode: 'handover' | 'parcel';
  parcelType: ParcelType;
}

export const NEW_ORDER: TransferOrder = {
  books: [],
  kind: 'org',
  receiver: null,
  mode: 'handover',
  parcelType: 'regional',
};

export interface Parcel {
  code: string;
  expiresAt?: string | null;
}

const parcelOf = (data?: ParcelCode | null): Parcel => ({
  code: data?.transfer_code || data?.code || data?.token || '',
  expiresAt: data?.expires_at,
});

/** Finds the copies to hand over. Each title is looked up once, until a code has been made or a copy was withdrawn. */
function useCopiesToPass() {
  const { user } = useAuth();
  const known = useRef(new Map<string, string>());

  const copyOf = async (book: string) => {
    const { data = [] } = await copies.list(book);
    const copy = user && copyToPass(data, user)?.uuid;
    if (copy) known.current.set(book, copy);
    return copy;
  };

  return {
    /** One title after the other, to spare slow networks. */
    find: async (books: string[]) => {
      const found: string[] = [];
      const missing: string[] = [];
      for (const book of books) {
        const copy = known.current.get(book) ?? (await copyOf(book).catch(() => null));
        if (copy) found.push(copy);
        else missing.push(book);
      }
      return { found, missing };
    },
    forget: () => known.current.clear(),
  };
}

interface Options {
  held: Book[];
  reloadHeld: () => void;
  /** Replaces the chosen books, after a transfer or when one of them has been withdrawn. */
  onBooksLeft: (books: string[]) => void;
}

export function useTransfer(
  { books, kind, receiver, mode, parcelType }: TransferOrder,
  { held, reloadHeld, onBooksLeft }: Options,
) {
  const navigation = useNavigation();
  const isStillHere = useStillHere();
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const ownCopies = useCopiesToPass();
  const [isSending, run] = useBusy();
  const [parcel, setParcel] = useState<Parcel | null>(null);

  const refuse = (text: string) => {
    void haptic('error');
    showToast(text, 'error');
  };

  const tellRefusal = (outcome: ApiResponse | Error, refusal: string) => {
    const conflict = outcome instanceof Error ? null : copyRefusal(outcome);
    void haptic(conflict ? 'warning' : 'error');
    if (conflict) showToast(REFUSALS[conflict], 'warning', LONG_TOAST_MS);
    else tellFailure(outcome, { refusal, failure: apiErrorMessage });
    if (conflict !== 'withdrawn') return;
    ownCopies.forget();
    onBooksLeft([]);
    reloadHeld();
  };

  /** Requests a code. Gives nothing after a failure, which it has reported. */
  const ask = async <Answer extends ApiResponse>(
    request: (copyUuids: string[], target: TransferTarget) => Promise<Answer>,
    refusal: string,
  ) => {
    if (kind !== 'org' && receiver === null) return refuse('Veuillez sélectionner un récepteur.');
    const to: TransferTarget =
      kind === 'org' || receiver === null
        ? { toType: 'org', toId: null }
        : { toType: kind === 'depot' ? 'depot' : 'member', toId: receiver };
    const { found, missing } = await whileSignedIn(ownCopies.find(books));
    if (!found.length) return refuse('Impossible de résoudre les exemplaires. Réessayez.');
    const outcome = await outcomeOf(request(found, to));
    if (!isDone(outcome)) return tellRefusal(outcome, refusal);
    ownCopies.forget();
    return { data: outcome.data as Answer['data'], found, missing };
  };

  const keepMissing = (missing: string[]) => {
    onBooksLeft(missing);
    const titles = held
      .filter(({ uuid }) => missing.includes(uuid))
      .map(({ title }) => `« ${title} »`);
    if (missing.length === 0) return;
    showToast(`Non transféré : ${titles.join(', ')}.`, 'warning', LONG_TOAST_MS);
  };

  const handOver = async () => {
    const answer = await ask(transfers.handOver, 'Impossible de générer le QR de transfert.');
    // If the member has left the page, do not open the code over another: the same request gives the same
    // code later.
    if (!answer || !isStillHere()) return;
    const { data, found, missing } = answer;
    void haptic('success');
    navigation.navigate('QRScan', {
      mode: 'transfer_handover',
      qrData: data?.qrData?.token ? data.qrData : (data ?? {}),
      instruction:
        data?.instruction ||
        'Montrez ce QR au récepteur pour confirmer le transfert en main propre.',
      bookTitle: data?.bookTitle || `${found.length} livre(s)`,
    });
    showToast('QR de transfert généré — présentez-le au récepteur.', 'success', LONG_TOAST_MS);
    keepMissing(missing);
  };

  const sendParcel = async () => {
    const answer = await ask(
      (found, target) => transfers.sendParcel(found, target, parcelType),
      'Impossible de créer le colis.',
    );
    if (!answer) return;
    void haptic('success');
    setParcel(parcelOf(answer.data));
    if (navigation.isFocused()) {
      showToast('Colis créé — transmettez le code au récepteur.', 'success', LONG_TOAST_MS);
    }
    keepMissing(answer.missing);
  };

  return {
    parcel,
    forgetParcel: () => setParcel(null),
    isSending,
    submit: () => run(mode === 'parcel' ? sendParcel : handOver),
  };
}
