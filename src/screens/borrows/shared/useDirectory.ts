import { useQuery, useQueryClient } from '@tanstack/react-query';

import { apiErrorMessage } from '../../../api/errors';
import { places } from '../../../api/places';
import { useLanguage } from '../../../i18n/LanguageProvider';

/**
 * Every relay, asked for at each opening. The directory received before stays until there is
 * another.
 */
export function useDirectory(isOpen: boolean) {
  const { t, lang } = useLanguage();
  const queries = useQueryClient();
  const queryKey = ['relayDirectory', lang];
  const { data, error, isFetching } = useQuery({
    queryKey,
    queryFn: async () => {
      const answer = await places.directory().catch((failure: unknown) => {
        throw new Error(apiErrorMessage(failure));
      });
      if (!answer.success) throw new Error(answer.message || t('borrows.relay_avail_error'));
      return answer.data?.items ?? [];
    },
    enabled: isOpen,
    staleTime: 0,
    // Kept as long as the page, for one member only.
    gcTime: 0,
    retry: false,
    networkMode: 'always',
  });
  return {
    entries: data ?? null,
    failure: isFetching ? null : (error?.message ?? null),
    isLoading: isFetching,
    /** Starts over, as if nothing had been received yet. */
    retry: () => void queries.resetQueries({ queryKey }),
  };
}
