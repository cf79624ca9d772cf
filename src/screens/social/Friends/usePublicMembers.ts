import { RefusedError } from '../../../api/errors';
import { friends } from '../../../api/friends';
import type { MemberSummary } from '../../../api/members';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { useMemberSend } from './useMemberSend';

const MOST_SHOWN = 50;
/** A search begins with this many characters. */
export const SHORTEST = 2;
const NOBODY: MemberSummary[] = [];

/**
 * Members whose profile is public: all of them, or those who answer a search. `isShown`: nothing is
 * asked while another list is in front.
 */
export function usePublicMembers(query: string, isShown: boolean) {
  const request = useMemberSend();
  const text = query.length < SHORTEST ? '' : query;
  const search = useRecord(
    ['public members', text],
    () => friends.searchPublic(text, { limit: MOST_SHOWN }),
    { shows: ['friends'], freshFor: 0, enabled: isShown },
  );
  // A refusal leaves those who were found before; after a failure nobody is.
  const hasFailed = !!search.error && !(search.error instanceof RefusedError);
  // They stay while the next search runs.
  const found = useLastKnown(isShown && !hasFailed ? search.data : NOBODY);

  return {
    members: found ?? NOBODY,
    isSearching: search.isLoading,
    failure: search.failure,
    isRefreshing: search.isRefreshing,
    refresh: search.refresh,
    isAdding: request.isBusy,
    add: async ({ uuid }: MemberSummary) => {
      if (!(await request.send(uuid, () => friends.request(uuid), 'Demande envoyée'))) return;
      search.change((rows) =>
        rows.map((row) => (row.uuid === uuid ? { ...row, friendship_status: 'pending_sent' } : row)),
      );
    },
  };
}
