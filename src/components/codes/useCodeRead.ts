import { useQuery } from '@tanstack/react-query';

import { SCREEN_QUERY, answerOrThrow } from '../../api/client/queryClient';
import { handovers } from '../../api/handovers';
import { useIsInFront } from '../../hooks/useIsInFront';

/** The result of another phone's scan of this code; null until it is scanned. */
export function useCodeRead(token = '') {
  const isInFront = useIsInFront();
  const { data } = useQuery({
    ...SCREEN_QUERY,
    queryKey: ['codeRead', token],
    queryFn: () => answerOrThrow(() => handovers.outcome(token), ''),
    // A new code has not been scanned yet: ask the service only when news of loans, copies or
    // transfers arrive.
    initialData: { success: true, data: null },
    staleTime: Infinity,
    enabled: !!token,
    subscribed: isInFront,
    meta: { shows: ['loans', 'copies', 'transfers'] },
  });
  return data.data ?? null;
}
