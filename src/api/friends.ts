import { api } from './client/api';
import { changing, changingInFront } from './client/changing';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';
import type { MemberSummary } from './members';

export interface FriendshipStatus {
  status: 'none' | 'pending_sent' | 'pending_received' | 'accepted';
  /** When it is missing, only friends may write. */
  messagingAllowed?: boolean;
}

/** `respond` takes `requester_uuid`, not `uuid`. */
export interface FriendRequest {
  requester_uuid: string;
  uuid: string;
  name: string;
  city?: string | null;
  avatar_url?: string | null;
  created_at: string;
}

interface Paged {
  page: number;
  limit: number;
}

const change = changing('friends');
/** After these changes, the service may give the old state for a moment. */
const changeShown = changingInFront('friends');

const standsAt = (uuid: string, wanted: FriendshipStatus['status'][]) =>
  saysNow(
    () => friends.status(uuid),
    ({ status }) => wanted.includes(status),
  );

export const friends = {
  list: (query?: Paged) => api.list<MemberSummary>(withQuery('/api/friends', { ...query })),
  requests: (query: Paged) =>
    api.list<FriendRequest>(withQuery('/api/friends/requests', { ...query })),
  /** `mention` is for naming a member in a text. */
  searchPublic: (text: string, { limit, mention }: { limit: number; mention?: 1 }) =>
    api.list<MemberSummary>(
      `/api/friends/search-public?q=${encodeURIComponent(text)}&limit=${limit}${mention ? '&mention=1' : ''}`,
    ),
  status: (uuid: string) => api.get<FriendshipStatus>(path`/api/friends/status/${uuid}`),
  request: (uuid: string) =>
    changeShown.set(path`/api/friends/${uuid}`, undefined, {
      // When the other member had asked already, the request makes them friends.
      proof: standsAt(uuid, ['pending_sent', 'accepted']),
    }),
  respond: (requester: string, action: 'accept' | 'reject') =>
    change.patch(
      path`/api/friends/${requester}/respond`,
      { action },
      { proof: standsAt(requester, [action === 'accept' ? 'accepted' : 'none']) },
    ),
  /** Also takes back a request that was not answered. */
  remove: (uuid: string) =>
    change.delete(path`/api/friends/${uuid}`, undefined, { proof: standsAt(uuid, ['none']) }),
};

export const follows = {
  mine: () => api.list<Pick<MemberSummary, 'uuid'>>('/api/follows/mine'),
  add: (uuid: string) => changeShown.set(path`/api/follows/${uuid}`, {}),
  remove: (uuid: string) => changeShown.delete(path`/api/follows/${uuid}`),
};
