import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { apiErrorMessage } from '../../../api/errors';
import { places, type RelayDirectoryEntry } from '../../../api/places';
import { useLanguage } from '../../../i18n/LanguageProvider';

/**
 * Every relay, asked for at each opening. Only the latest answer counts, and the directory received
 * before stays until there is another.
 */
export function useDirectory(isOpen: boolean) {
  const { t, lang } = useLanguage();
  const [entries, setEntries] = useState<RelayDirectoryEntry[] | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  const [isLoading, setLoading] = useState(false);
  const latest = useRef(0);

  const load = async () => {
    latest.current += 1;
    const own = latest.current;
    setLoading(true);
    setFailure(null);
    const failed = (error: unknown) => ({
      success: false,
      data: undefined,
      message: apiErrorMessage(error),
    });
    const { success, data, message } = await places.directory().catch(failed);
    if (own !== latest.current) return;
    setLoading(false);
    if (success) setEntries(data?.items ?? []);
    else setFailure(message || t('borrows.relay_avail_error'));
  };
  const loadAnew = useEffectEvent(load);
  useEffect(() => {
    if (isOpen) void loadAnew();
  }, [isOpen, lang]);

  return {
    entries,
    failure,
    isLoading,
    /** Starts over, as if nothing had been received yet. */
    retry: () => {
      setEntries(null);
      void load();
    },
  };
}
