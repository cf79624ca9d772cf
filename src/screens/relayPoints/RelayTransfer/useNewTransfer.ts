import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { places } from '../../../api/places';
import { relayTransfers, type DepotBook } from '../../../api/transfers';
import { useToast } from '../../../feedback/useToast';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';

const EMPTY = { copies: [] as string[], toId: null as number | null, note: '' };

/** A relay point may have several copies of a title, and some come without a uuid of their own. */
export const copyKey = ({ copy_uuid: copy, uuid }: DepotBook) => copy || uuid;

/** A new transfer's fields. They keep their values while the sheet is closed. */
export function useNewTransfer(depotId: number, isOpen: boolean) {
  const point = useRecord(['relay point', depotId], () => relayTransfers.depot(depotId), {
    shows: ['transfers', 'copies'],
    freshFor: 0,
    enabled: isOpen,
  });
  const others = useRecord(['relay points'], () => places.openDepots(), {
    freshFor: 0,
    enabled: isOpen,
  });
  const [draft, setDraft] = useState(EMPTY);
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const change = (changes: Partial<typeof EMPTY>) =>
    setDraft((known) => ({ ...known, ...changes }));

  // Asks only before the whole page closes, as after a tapped notification: closing the sheet keeps the note.
  useLeaveGuard({ isDirty: isOpen && draft.note !== '', isSending: isBusy() });

  const books = point.data?.books ?? [];
  const destinations = (others.data ?? []).filter(
    ({ id, member_id: keeper }) => id !== depotId && !!keeper,
  );
  const chosen = draft.copies.flatMap((key) => books.find((book) => copyKey(book) === key) ?? []);
  return {
    books: {
      rows: books,
      isLoading: point.isLoading,
      failure: point.failure,
      retry: point.retry,
    },
    destinations: {
      rows: destinations,
      isLoading: others.isLoading,
      failure: others.failure,
      retry: others.retry,
    },
    /** In the order in which they were chosen, without books that have left the relay point. */
    chosen,
    to: destinations.find(({ id }) => id === draft.toId),
    note: draft.note,
    change,
    isSending: isBusy(),
    submit: async (post: (note?: string) => Promise<ApiResponse>) => {
      const answer = await send(() => post(draft.note.trim() || undefined));
      if (!answer) return false;
      setDraft(EMPTY);
      if (answer.message) showToast(answer.message);
      return true;
    },
  };
}

export type NewTransfer = ReturnType<typeof useNewTransfer>;
