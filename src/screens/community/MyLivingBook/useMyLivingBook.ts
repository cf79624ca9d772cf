import { useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import {
  livingBooks,
  type LivingBook,
  type LivingBookSession,
  type SessionStatus,
} from '../../../api/livingBooks';
import { refusalIn } from '../../../api/errors';
import { useAuth } from '../../../app/AuthProvider';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { attempt } from '../../../utils/attempt';
import { isBookable, listed } from '../shared/livingBookTexts';

export interface OwnPlace {
  /** Null when the member has none; nothing when it did not come. */
  book?: LivingBook | null;
  asBook: LivingBookSession[];
  asReader: LivingBookSession[];
}

const SHOWN: SessionStatus[] = ['pending', 'confirmed', 'completed'];
const EMPTY: OwnPlace = { book: null, asBook: [], asReader: [] };

/** The service tells whose a living book is through its sessions only. */
async function askOwnPlace(member?: string): Promise<ApiResponse<OwnPlace>> {
  const sessionsAs = async (role: 'book' | 'reader') => {
    const answer = await livingBooks.sessions(role, SHOWN);
    if (!answer.success) throw refusalIn(answer, 'Erreur de chargement');
    return listed(answer.data);
  };
  const asBook = await sessionsAs('book');
  const asReader = await sessionsAs('reader');
  const uuid = asBook.find((session) => session.book_owner_uuid === member)?.book_uuid;
  const book = uuid ? (await attempt(() => livingBooks.get(uuid)))?.data : null;
  return { success: true, data: { book, asBook, asReader } };
}

/** The member's own living book and sessions, and how changes to them are sent. */
export function useMyLivingBook() {
  const { user } = useAuth();
  const record = useRecord(['my living book', user?.uuid], () => askOwnPlace(user?.uuid), {
    // Opening it to bookings or closing it, the page shows by itself.
    shows: ['livingBooks mine'],
    enabled: !!user?.uuid,
  });
  const { answer, failure, change } = record;
  const { send: request, isBusy } = useSend();

  // What the service has done, but the page has not heard of yet.
  const [heard, setHeard] = useState(answer);
  const [sent, setSent] = useState<string[]>([]);
  if (heard !== answer) {
    setHeard(answer);
    setSent([]);
  }

  /** Tells whether the service has done it. */
  const send = async (key: string, ask: () => Promise<ApiResponse>, done: string, refusal?: string) => {
    const isDone = await request(ask, { key, done, refusal, failure: () => 'Erreur réseau' });
    if (isDone) setSent((keys) => [...keys, key]);
    return isDone !== null;
  };
  const toggle = async (book: LivingBook) => {
    const wasBookable = isBookable(book);
    const outcome = await request(() => livingBooks.toggle(book.uuid, !wasBookable), {
      key: 'toggle',
      done: wasBookable ? 'Livre vivant désactivé' : 'Livre vivant activé',
      failure: () => 'Erreur réseau',
    });
    if (!outcome) return;
    const now = outcome.data?.is_available ?? (wasBookable ? 0 : 1);
    change((place) => ({
      ...place,
      book: place.book && { ...place.book, is_available: now },
    }));
  };
  return {
    ...record,
    place: record.data ?? EMPTY,
    isKnown: !!record.data || !user,
    send,
    toggle,
    /** Until the page shows what has become of it. */
    isPending: (key: string) => isBusy(key) || (!failure && sent.includes(key)),
  };
}
