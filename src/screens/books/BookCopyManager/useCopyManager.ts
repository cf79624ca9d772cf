import { useState } from 'react';

import type { BookCopy } from '../../../api/books';
import type { ApiResponse } from '../../../api/client/api';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { copies } from '../../../api/copies';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useFailureToast } from '../../../hooks/useSend';
import { copyRefusal } from '../../../utils/copyRefusal';
import { changesOf, draftOf, transferTo, type CopyDraft } from './copyDraft';

const REFUSALS = {
  in_movement: {
    text: "Cet exemplaire est actuellement emprunté. Il ne peut pas être modifié tant qu'il n'est pas retourné.",
    isOutdated: false,
  },
  withdrawn: {
    text: 'Cet exemplaire a été retiré par un autre administrateur. Actualisation…',
    isOutdated: true,
  },
};

interface Options {
  visible: boolean;
  bookUuid: string;
  copy: BookCopy;
  onClose: () => void;
}

export type CopyForm = 'edit' | 'transfer' | 'withdraw';

export function useCopyManager({ visible, bookUuid, copy, onClose }: Options) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [isBusy, run] = useBusy();
  const [form, setForm] = useState<CopyForm | null>(null);
  const [draft, setDraft] = useState(() => draftOf(copy));
  const [isPlaceInDoubt, setPlaceInDoubt] = useState(false);

  // Each opening starts from the copy as it is.
  const shown = visible ? copy : null;
  const [lastShown, setLastShown] = useState(shown);
  if (shown !== lastShown) {
    setLastShown(shown);
    if (shown) {
      setForm(null);
      setPlaceInDoubt(false);
      setDraft(draftOf(shown));
    }
  }

  const sendChange = <Data>(
    change: () => Promise<ApiResponse<Data>>,
    doneText: (data?: Data) => string,
  ) =>
    run(async () => {
      const outcome = await outcomeOf(change());
      if (isDone(outcome)) {
        showToast(doneText(outcome.data));
        onClose();
        return;
      }
      const kind = outcome instanceof Error ? null : copyRefusal(outcome);
      if (kind) showToast(REFUSALS[kind].text, 'warning');
      else tellFailure(outcome);
      if (kind && REFUSALS[kind].isOutdated) onClose();
    });

  const { destination, status, reason } = draft;
  return {
    isBusy,
    form,
    open: setForm,
    cancel: () => {
      setForm(null);
      setDraft(draftOf(copy));
    },
    draft,
    change: (changes: Partial<CopyDraft>) => setDraft((current) => ({ ...current, ...changes })),
    send: {
      edit: () => {
        const typed = changesOf(copy, draft, isPlaceInDoubt);
        const fieldsOf = (known: BookCopy) => changesOf(known, draftOf(known));
        return sendChange(
          () =>
            copies.update(bookUuid, copy.uuid, { before: copy, typed, fieldsOf }).catch((error) => {
              setPlaceInDoubt('location_type' in typed);
              throw error;
            }),
          () => 'Exemplaire mis à jour',
        );
      },
      transfer: () =>
        sendChange(
          () => copies.transfer(bookUuid, copy.uuid, transferTo(destination)),
          (data) =>
            data?.active_borrow_closed ? 'Transféré (emprunt clôturé)' : 'Exemplaire transféré',
        ),
      withdraw: () =>
        sendChange(
          () => copies.withdraw(bookUuid, copy.uuid, status, reason),
          (data) =>
            `Exemplaire déclaré ${status}${data?.active_borrow_closed ? ' (emprunt clôturé)' : ''}`,
        ),
    },
    restore: () =>
      sendChange(
        () => copies.restore(bookUuid, copy.uuid),
        () => 'Exemplaire réintégré',
      ),
  };
}
