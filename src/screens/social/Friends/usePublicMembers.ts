import { failureOf } from '../../../api/client/errors';
import { friends } from '../../../api/friends';
import type { MemberSummary } from '../../../api/members';
import { listOfRecord } from '../../../components/lists/listOfRecord';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { useMemberSend } from './useMemberSend';

const MOST_SHOWN = 50;
export const SHORTEST_SEARCH = 2;
const NOBODY: MemberSummary[] = [];

export function usePublicMembers(query: string, isShown: boolean) {
  const request = useMemberSend();
  const text = query.length < SHORTEST_SEARCH ? '' : query;
  const search = useRecord(
    ['public members', text],
    () => friends.searchPublic(text, { limit: MOST_SHOWN }),
    { shows: ['friends'], freshFor: 0, enabled: isShown },
  );
  const hasFailed = !!search.error && failureOf(search.error) !== 'refused';
  // The former results stay while the next search runs and after a refusal, but not after a failure.
  const found = useLastKnown(isShown && !hasFailed ? search.data : NOBODY) ?? NOBODY;

  return {
    list: {
      ...listOfRecord(search, found),
      loading: search.isLoading && found.length === 0,
      error: search.failure,
      reset: search.refresh,
    },
    isSearching: search.isLoading,
    isAdding: request.isBusy,
    add: async ({ uuid }: MemberSummary) => {
      if (!(await request.send(uuid, () => friends.request(uuid), 'Demande envoyée'))) return;
      search.change((rows) =>
        rows.map((row) =>
          row.uuid === uuid ? { ...row, friendship_status: 'pending_sent' } : row,
        ),
      );
    },
  };
}
