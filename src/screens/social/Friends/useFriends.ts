import { friends, type FriendRequest } from '../../../api/friends';
import type { MemberSummary } from '../../../api/members';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useMemberSend } from './useMemberSend';

const PAGE = 20;

/** The rows that are there and answer to the query. More of them are not asked for meanwhile. */
export const onlyNamed = <Row extends { name: string }, List extends { data: Row[] }>(
  list: List,
  query: string,
) =>
  query
    ? {
        ...list,
        data: list.data.filter(({ name }) => name.toLowerCase().includes(query)),
        hasMore: false,
        onEndReached: () => undefined,
      }
    : list;

/** The member's friends, and how to part with one. */
export function useFriends() {
  const removal = useMemberSend();
  const list = usePaginatedList({
    key: ['friends'],
    fetcher: (page) => friends.list({ page, limit: PAGE }),
    pageSize: PAGE,
    shows: ['friends'],
  });

  const remove = async ({ uuid }: MemberSummary) => {
    if (await removal.send(uuid, () => friends.remove(uuid))) {
      list.change((rows) => rows.filter((row) => row.uuid !== uuid));
    }
  };
  return {
    list,
    isRemoving: removal.isBusy,
    askToRemove: (friend: MemberSummary) =>
      ask('Retirer cet ami ?', `${friend.name} ne sera plus dans votre liste d'amis.`, {
        yes: 'Retirer',
        onYes: () => remove(friend),
        isDestructive: true,
        by: 'phone',
      }),
  };
}

export const requesterOf = ({ requester_uuid: uuid }: FriendRequest) => uuid;

/** Those who would like to be friends, and the member's answer to each. */
export function useFriendRequests() {
  const reply = useMemberSend();
  const list = usePaginatedList({
    key: ['friend requests'],
    fetcher: (page) => friends.requests({ page, limit: PAGE }),
    pageSize: PAGE,
    keyOf: requesterOf,
    shows: ['friends'],
  });
  return {
    list,
    isAnswering: reply.isBusy,
    answer: async (request: FriendRequest, action: 'accept' | 'reject') => {
      const uuid = requesterOf(request);
      if (await reply.send(uuid, () => friends.respond(uuid, action))) {
        list.change((rows) => rows.filter((row) => requesterOf(row) !== uuid));
      }
    },
  };
}
