/*
 * Brings a title to the page in two steps: the cached book is offered first, then the service is
 * asked and its answers are spread over the separate states. If the service cannot be reached, the
 * cached book stays and the page goes into offline mode. Each loading carries the retry number it
 * started with, and comparing that number with the current one tells whether the page is still
 * loading. The phone's position is measured apart from this, and once found it causes the copies
 * to be listed again.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { isSet, type User } from '../../../../api/auth';
import { books, type Book } from '../../../../api/books';
import { loadCache, saveCache } from '../../../../api/cache';
import { copies } from '../../../../api/copies';
import { apiErrorMessage } from '../../../../api/errors';
import type { Position } from '../../../../api/places';
import { useToast } from '../../../../feedback/ToastProvider';
import { useNewest } from '../../../../hooks/useNewest';
import { attempt } from '../../../../utils/attempt';
import { pinnedPosition } from '../../../../utils/pinnedPosition';
import type { CopyList } from '../BookDetail';
import { askService, type Answers } from './askService';
import { exactPosition } from './exactPosition';

const HALF_HOUR = 1_800_000;
const KEPT_TITLES = 50;

const FRESH_COPY = ['Mode hors-connexion — fiche en cache (lecture seule).', 'info'] as const;
const STALE_COPY = [
  'Mode hors-connexion — fiche en cache périmé (données obsolètes).',
  'warning',
] as const;

/** How the latest loading ended. */
interface Outcome {
  /** Which loading it was. */
  run: number;
  error?: string | null;
  isOffline?: boolean;
  isStale?: boolean;
}

/** Loads the title with its copies and what the member may do, and falls back on the phone's copy. */
export function useTitle(bookUuid: string, given: Book | null) {
  const { showToast } = useToast();
  const title = useNewest(given);
  const copyList = useNewest<CopyList | null>(null);
  const [member, setMember] = useState<User | null>(null);
  const [claimable, setClaimable] = useState(false);
  const [retryNonce, setRetryNonce] = useState(0);
  // No loading has the number -1, so the first render already counts as loading.
  const [outcome, setOutcome] = useState<Outcome>({ run: -1 });
  // A ref rather than state: a position that arrives late needs no render, and each request reads
  // the latest one.
  const device = useRef<Position | null>(null);

  const show = (accept: (book: Book) => void, book: Book) => {
    accept(book);
    void saveCache('book_detail', book, { key: bookUuid, ttl: HALF_HOUR, maxEntries: KEPT_TITLES });
  };

  // isAwaited turns false when the effect is cleaned up by another title, a retry or leaving the
  // page. It is asked again after each wait, so that a late result changes nothing.
  const load = useEffectEvent(async (isAwaited: () => boolean) => {
    const run = retryNonce;
    const kept = await loadCache<Book>('book_detail', { key: bookUuid });
    if (!isAwaited()) return;
    if (kept) title.suggest(kept.data);

    const acceptTitle = title.ask();
    const acceptCopies = copyList.ask();
    // Each part is judged by its own success flag: the copies can be accepted although the book
    // was refused, and then the book's message becomes the error.
    const onAnswers = ({ book, copyList: list, claim, member: me }: Answers) => {
      if (!isAwaited()) return;
      if (list.success) acceptCopies({ data: list.data ?? [], summary: list.summary });
      if (claim?.success) setClaimable(isSet(claim.data?.claimable));
      if (me.success && me.data) setMember(me.data);
      if (book.success && book.data) show(acceptTitle, book.data);
      setOutcome({ run, error: book.success ? null : book.message });
    };
    // With a cached book at hand the failure becomes offline mode and a toast; without one it
    // becomes the error text.
    const onFailure = (error: unknown) => {
      if (!isAwaited()) return;
      if (!kept) {
        setOutcome({ run, error: apiErrorMessage(error) });
        return;
      }
      setOutcome({ run, isOffline: true, isStale: kept.stale });
      const [text, kind] = kept.stale ? STALE_COPY : FRESH_COPY;
      showToast(text, kind);
    };
    await askService(bookUuid, () => device.current).then(onAnswers, onFailure);
  });
  useEffect(() => {
    if (!bookUuid) return;
    let isAwaited = true;
    void load(() => isAwaited);
    return () => {
      isAwaited = false;
    };
  }, [bookUuid, retryNonce]);

  const refreshCopies = async () => {
    if (!bookUuid) return;
    const accept = copyList.ask();
    await copies.list(bookUuid, device.current ?? pinnedPosition(member)).then(
      ({ success, data, summary }) => success && accept({ data: data ?? [], summary }),
      (error: unknown) => console.warn('[BookDetail] Erreur fetch copies:', error),
    );
  };
  const measureCopies = useEffectEvent(refreshCopies);
  // Runs on opening and not on a retry. isOpen keeps a position found after the page is gone from
  // starting a request.
  useEffect(() => {
    let isOpen = true;
    void exactPosition().then((found) => {
      if (!isOpen) return;
      device.current = found;
      if (found) void measureCopies();
    });
    return () => {
      isOpen = false;
    };
  }, []);

  const refreshBook = async () => {
    const accept = title.ask();
    const answer = await attempt(() => books.get(bookUuid));
    if (!answer?.success || !answer.data) return;
    show(accept, answer.data);
    // Drops the error and the offline marks but keeps the run number, so a loading under way still
    // counts as such.
    setOutcome(({ run }) => ({ run }));
  };

  // For example, reloadBook moves retryNonce from 0 to 1 while outcome.run is still 0, so loading
  // shows in that same render; it ends when an outcome with run 1 is set. Without an identifier
  // nothing is loaded, so this stays false.
  const isLoading = bookUuid !== '' && outcome.run !== retryNonce;
  const ended = isLoading ? null : outcome;
  return {
    book: title.value,
    // Merges the changes into the book shown, without writing them to the cache; with no book
    // there is nothing to change.
    changeBook: (changes: Partial<Book>) => title.change((book) => book && { ...book, ...changes }),
    refreshBook,
    refreshCopies,
    copies: copyList.value,
    member,
    claimable,
    loadingDetail: isLoading,
    loadError: bookUuid ? (ended?.error ?? null) : 'Identifiant du livre manquant.',
    offlineMode: ended?.isOffline ?? false,
    cacheStale: ended?.isStale ?? false,
    retryNonce,
    reloadBook: () => setRetryNonce((count) => count + 1),
  };
}
