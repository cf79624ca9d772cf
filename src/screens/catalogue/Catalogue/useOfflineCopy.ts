import type { UseQueryResult } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import type { Book } from '../../../api/books';
import type { BookPage } from '../../../api/bookQueries';
import { RefusedError } from '../../../api/errors';
import { loadCache, saveCache } from '../../../api/cache';
import { useToast } from '../../../feedback/ToastProvider';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { isRateLimit } from './useRateLimitPause';

const DAY = 86400000;

interface OfflineCopy {
  books: Book[];
  stale: boolean;
}

/** Whether no answer came at all: what the service refuses, it says itself. */
export const isOutOfReach = (error: Error | null): boolean =>
  error !== null && !(error instanceof RefusedError) && !isRateLimit(error);

/**
 * Keeps the catalogue's first page on the phone, and takes it out when the service cannot be
 * reached: null until then. `isPlain` tells whether that page is the one wanted.
 */
export function useOfflineCopy(
  first: UseQueryResult<BookPage>,
  isPlain: boolean,
): OfflineCopy | null {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const [copy, setCopy] = useState<OfflineCopy | null>(null);

  const isAnswer = first.isSuccess && first.isFetchedAfterMount;
  const keep = useEffectEvent(() => {
    if (isPlain) void saveCache('catalog', first.data?.data ?? [], { ttl: DAY });
  });
  useEffect(() => {
    if (isAnswer) keep();
  }, [isAnswer, first.dataUpdatedAt]);

  const show = useEffectEvent((kept: { data: Book[]; stale: boolean } | null) => {
    setCopy({ books: kept?.data ?? [], stale: kept?.stale ?? false });
    if (!kept?.data.length) showToast(t('catalogue.load_error'), 'error');
    else if (kept.stale) showToast(t('catalogue.offline_cache_stale'), 'warning');
    else showToast(t('catalogue.offline_cache_fresh'), 'info');
  });
  const isLost = isOutOfReach(first.error);
  useEffect(() => {
    if (!isLost) return;
    let isAwaited = true;
    void (isPlain ? loadCache<Book[]>('catalog') : Promise.resolve(null)).then((kept) => {
      if (isAwaited) show(kept);
    });
    return () => {
      isAwaited = false;
    };
  }, [isLost, first.errorUpdatedAt, isPlain]);

  return copy;
}
