import { api, type RequestOptions } from './client';
import type { MemberSummary } from './members';
import { path, withQuery } from './path';

export interface FriendshipStatus {
  status: 'none' | 'pending_sent' | 'pending_received' | 'accepted';
  /** When the service says it, it alone decides; else only friends may write. */
  messagingAllowed?: boolean;
}

/** A member who would like to be friends, known by `requester_uuid`. */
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

/** Sent once: asked for twice, the second would be refused for what the first has done. */
const once: RequestOptions = { retries: 0, touches: ['friends'] };

export const friends = {
  /** All of them, or one page. */
  list: (query?: Paged) => api.get<MemberSummary[]>(withQuery('/api/friends', { ...query })),
  requests: (query: Paged) => api.get<FriendRequest[]>(withQuery('/api/friends/requests', { ...query })),
  /** Among members whose profile is public; `mention`: to name them in a text. */
  searchPublic: (text: string, { limit, mention }: { limit: number; mention?: 1 }) =>
    api.get<MemberSummary[]>(
      `/api/friends/search-public?q=${encodeURIComponent(text)}&limit=${limit}${mention ? '&mention=1' : ''}`,
    ),
  status: (uuid: string) => api.get<FriendshipStatus>(path`/api/friends/status/${uuid}`),
  request: (uuid: string) => api.post(path`/api/friends/${uuid}`, undefined, once),
  /** Answers the request that this member sent. */
  respond: (requester: string, action: 'accept' | 'reject') =>
    api.patch(path`/api/friends/${requester}/respond`, { action }, once),
  /** Ends the friendship, or takes back the own request. */
  remove: (uuid: string) => api.delete(path`/api/friends/${uuid}`, once),
};

export const follows = {
  mine: () => api.get<Pick<MemberSummary, 'uuid'>[]>('/api/follows/mine'),
  add: (uuid: string) => api.post(path`/api/follows/${uuid}`, {}, once),
  remove: (uuid: string) => api.delete(path`/api/follows/${uuid}`, once),
};
