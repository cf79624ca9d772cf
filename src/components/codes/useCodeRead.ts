import { useQuery } from '@tanstack/react-query';

import { ASKING, served } from '../../api/client/queryClient';
import { handovers } from '../../api/handovers';
import { useIsInFront } from '../../hooks/useIsInFront';

/** What the other phone's scan of a shown code did; nothing until it is read. */
export function useCodeRead(token = '') {
  const isInFront = useIsInFront();
  const { data } = useQuery({
    ...ASKING,
    queryKey: ['codeRead', token],
    queryFn: () => served(() => handovers.outcome(token), ''),
    // A code that was just given has not been read: the service is asked when news of books come.
    initialData: { success: true, data: null },
    staleTime: Infinity,
    enabled: !!token,
    subscribed: isInFront,
    meta: { shows: ['loans', 'copies', 'transfers'] },
  });
  return data.data ?? null;
}
