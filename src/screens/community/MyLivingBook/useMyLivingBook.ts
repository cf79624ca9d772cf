import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { outcomeOf } from '../../../api/client/attempt';
import { answerOrThrow } from '../../../api/client/queryClient';
import {
  livingBooks,
  type LivingBook,
  type LivingBookSession,
  type SessionStatus,
} from '../../../api/livingBooks';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { useAuth } from '../../../session/AuthProvider';

export interface LivingBookSpace {
  /** Undefined when it could not be read. */
  book?: LivingBook | null;
  asBook: LivingBookSession[];
  asReader: LivingBookSession[];
}

const SHOWN: SessionStatus[] = ['pending', 'confirmed', 'completed'];
const EMPTY: LivingBookSpace = { book: null, asBook: [], asReader: [] };

async function readSpace(
  member = '',
  shown?: LivingBookSpace,
): Promise<ApiResponse<LivingBookSpace>> {
  const ask = <Data>(request: () => Promise<ApiResponse<Data>>) =>
    answerOrThrow(request, 'Erreur de chargement');
  // The service may refuse one side to members who are no living book: the other one still shows.
  const asBook = (await livingBooks.sessions('book', SHOWN)).data ?? shown?.asBook ?? [];
  const asReader = (await livingBooks.sessions('reader', SHOWN)).data ?? shown?.asReader ?? [];
  const readBook = async () => {
    const uuid =
      asBook.find((session) => session.book_owner_uuid === member)?.book_uuid ??
      (await ask(() => livingBooks.of(member))).data?.uuid;
    return (uuid && (await ask(() => livingBooks.get(uuid))).data) || null;
  };
  const book = await outcomeOf(readBook());
  // The page keeps the book that it already shows.
  if (book instanceof Error && shown?.book) throw book;
  return {
    success: true,
    data: { book: book instanceof Error ? undefined : book, asBook, asReader },
  };
}

export function useMyLivingBook() {
  const { user } = useAuth();
  const cache = useQueryClient();
  const key = ['my living book', user?.uuid];
  const shown = () => cache.getQueryData<ApiResponse<LivingBookSpace>>(key)?.data;
  const record = useRecord(key, () => readSpace(user?.uuid, shown()), {
    // `toggle` does not reload this page: it shows the new availability itself.
    shows: ['livingBooks mine'],
    enabled: !!user?.uuid,
    toastFor: () => true,
  });
  const { answer, failure, change } = record;
  const { send: request, isBusy } = useSend();

  // Changes that were sent stay busy until the next answer, which shows them on the page.
  const [lastAnswer, setLastAnswer] = useState(answer);
  const [sent, setSent] = useState<string[]>([]);
  if (lastAnswer !== answer) {
    setLastAnswer(answer);
    setSent([]);
  }

  const send = async (
    key: string,
    ask: () => Promise<ApiResponse>,
    done: string,
    refusal?: string,
  ) => {
    const isDone = await request(ask, { key, done, refusal, failure: () => 'Erreur réseau' });
    if (isDone) setSent((keys) => [...keys, key]);
    return isDone !== null;
  };
  const toggle = async (book: LivingBook) => {
    const wasBookable = !!book.is_available;
    const outcome = await request(() => livingBooks.toggle(book.uuid, !wasBookable), {
      key: 'toggle',
      done: wasBookable ? 'Livre vivant désactivé' : 'Livre vivant activé',
      failure: () => 'Erreur réseau',
    });
    if (!outcome) return;
    const now = outcome.data?.is_available ?? !wasBookable;
    change((space) => ({
      ...space,
      book: space.book && { ...space.book, is_available: now },
    }));
  };
  return {
    ...record,
    space: record.data ?? EMPTY,
    isKnown: !!record.data || !user,
    send,
    toggle,
    isPending: (key: string) => isBusy(key) || (!failure && sent.includes(key)),
  };
}
