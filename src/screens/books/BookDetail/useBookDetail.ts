import { useEffect, useEffectEvent, useState } from 'react';

import { books, type Book } from '../../../api/books';
import { attempt, within } from '../../../api/client/attempt';
import { failureOf } from '../../../api/client/errors';
import { copies as copiesApi } from '../../../api/copies';
import type { Position } from '../../../api/places';
import { useToast } from '../../../feedback/useToast';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';
import { useRecentUser } from '../../../session/useRecentUser';
import { pinnedPosition } from '../../../utils/positions';

const HALF_HOUR_MS = 1_800_000;
const MOST_STORED = 50;

export function useBookDetail(bookUuid: string, shortRecord?: Book) {
  const { user } = useAuth();
  const asked = { enabled: bookUuid !== '', freshFor: 0 };
  const title = useRecord(['book', bookUuid], () => books.get(bookUuid), {
    ...asked,
    // The answer in memory has no age, the stored one has: show that one when offline.
    onlyNew: true,
    shows: ['books', 'copies', 'loans', 'wishes'],
    storeAs: { name: 'book_detail', key: bookUuid, ttl: HALF_HOUR_MS, maxEntries: MOST_STORED },
  });
  const queue = useRecord(['book', bookUuid, 'queue'], () => books.queue(bookUuid), {
    ...asked,
    shows: ['loans'],
  });

  // The member's count of loans, which the limit goes by, also falls when somebody else ends a loan.
  useRecentUser();

  const device = useExactPosition();
  const from = device ?? pinnedPosition(user);
  const copies = useRecord(
    ['book', bookUuid, 'copies', from],
    () => copiesApi.list(bookUuid, from),
    { freshFor: 0, enabled: asked.enabled, shows: ['copies', 'loans'] },
  );

  return {
    book: title.data ?? shortRecord ?? null,
    isWhole: title.data !== undefined,
    /** Changes with each answer about the title. */
    bookAnswer: title.answer,
    changeBook: (changes: Partial<Book>) => title.change((book) => ({ ...book, ...changes })),
    copies: useLastKnown(copies.answer),
    queue: queue.data,
    isQueueLoading: queue.isLoading,
    offline: useOfflineNotice(title),
    isLoading: title.isLoading,
    failure: bookUuid ? title.failure : 'Identifiant du livre manquant.',
    retry: title.retry,
  };
}

/** Offline the page shows the stored answer, and says whether that has expired. */
function useOfflineNotice(title: ReturnType<typeof useRecord<Book>>) {
  const { showToast } = useToast();
  const isAnswered = title.answer !== undefined || title.failure !== null;
  const hasFailed = title.failure !== null && failureOf(title.error) !== 'refused';
  const isCutOff = useLastKnown(isAnswered ? hasFailed : undefined) ?? false;
  const isStale = isCutOff ? title.stored?.stale : undefined;
  const tell = useEffectEvent(() => {
    if (isStale === undefined) return;
    const state = isStale ? 'en cache périmé (données obsolètes)' : 'en cache (lecture seule)';
    showToast(`Mode hors-connexion — fiche ${state}.`, isStale ? 'warning' : 'info');
  });
  useEffect(() => tell(), [isStale]);
  return isStale === undefined ? null : { isStale };
}

const RECENT_MS = 10_000;
const LONGEST_WAIT_MS = 20_000;

function useExactPosition(): Position | null {
  const [position, setPosition] = useState<Position | null>(null);
  useEffect(() => {
    let isOpen = true;
    void attempt(exactPosition).then((found) => {
      if (isOpen) setPosition(found);
    });
    return () => {
      isOpen = false;
    };
  }, []);
  return position;
}

async function exactPosition(): Promise<Position | null> {
  const location = await import('expo-location');
  const { granted } = await location.requestForegroundPermissionsAsync();
  if (!granted) return null;
  const measure = () => location.getCurrentPositionAsync({ accuracy: location.Accuracy.High });
  const found =
    (await location.getLastKnownPositionAsync({ maxAge: RECENT_MS })) ??
    (await within(LONGEST_WAIT_MS, measure));
  return found && { lat: found.coords.latitude, lng: found.coords.longitude };
}
