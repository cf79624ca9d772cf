import type { ComponentProps } from 'react';

import { friends, type FriendRequest } from '../../../api/friends';
import type { MemberSummary } from '../../../api/members';
import type { ListPage } from '../../../components/pages/ListPage';
import { ask } from '../../../feedback/ask';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useNotifications } from '../../../session/NotificationsProvider';
import { useMemberSend } from './useMemberSend';

const PAGE_SIZE = 20;

type List<Row> = ComponentProps<typeof ListPage<Row>>['list'];

export function withName<Row extends { name?: string }>(list: List<Row>, query: string): List<Row> {
  if (!query) return list;
  const data = list.data.filter(({ name }) => name?.toLowerCase().includes(query));
  return { ...list, data, hasMore: false, onEndReached: () => undefined };
}

export function useFriends() {
  const removal = useMemberSend();
  const list = usePaginatedList({
    key: ['friends'],
    fetcher: (page) => friends.list({ page, limit: PAGE_SIZE }),
    pageSize: PAGE_SIZE,
    shows: ['friends'],
  });

  const remove = async ({ uuid }: MemberSummary) => {
    if (await removal.send(uuid, () => friends.remove(uuid), 'Ami retiré.')) {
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

export function useFriendRequests() {
  const reply = useMemberSend();
  const { refreshUnread } = useNotifications();
  const list = usePaginatedList({
    key: ['friend requests'],
    fetcher: (page) => friends.requests({ page, limit: PAGE_SIZE }),
    pageSize: PAGE_SIZE,
    keyOf: requesterOf,
    shows: ['friends'],
  });
  return {
    list,
    isAnswering: reply.isBusy,
    answer: async (request: FriendRequest, action: 'accept' | 'reject') => {
      const uuid = requesterOf(request);
      const done = `Demande d'ami ${action === 'accept' ? 'acceptée' : 'refusée'}.`;
      if (await reply.send(uuid, () => friends.respond(uuid, action), done)) {
        list.change((rows) => rows.filter((row) => requesterOf(row) !== uuid));
        void refreshUnread();
      }
    },
  };
}
