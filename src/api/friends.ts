import { api } from './client';
import type { MemberSummary } from './members';
import { path } from './path';

export interface FriendshipStatus {
  status: 'none' | 'pending_sent' | 'pending_received' | 'accepted';
  /** When the service says it, it alone decides; else only friends may write. */
  messagingAllowed?: boolean;
}

export const friends = {
  /** All of them. */
  list: () => api.get<MemberSummary[]>('/api/friends'),
  status: (uuid: string) => api.get<FriendshipStatus>(path`/api/friends/status/${uuid}`),
  request: (uuid: string) => api.post(path`/api/friends/${uuid}`, undefined, { touches: ['friends'] }),
};
