import { api } from './client/api';
import { changing } from './client/changing';
import { lastMember } from './client/lastMember';
import { path, withQuery } from './client/path';

export interface ChallengeParticipant {
  uuid: string;
  name: string;
  avatar?: string | null;
  /** Books read this month. */
  progress?: number;
  target?: number;
  status: 'pending' | 'accepted' | 'declined' | (string & {});
}

export interface FriendChallenge {
  uuid: string;
  name: string;
  /** Any day of the month, as a date. */
  month?: string | null;
  target_count: number;
  genre_filter?: string | null;
  participants?: ChallengeParticipant[];
}

interface NewChallenge {
  name: string;
  targetCount: number;
  genreFilter?: string;
  friendUuids: string[];
}

const change = changing('challenges');

export const challenges = {
  get: (uuid: string) => api.get<FriendChallenge>(path`/api/friend-challenges/${uuid}`),
  mine: (limit: number) =>
    api.list<FriendChallenge>(withQuery('/api/friend-challenges/mine', { limit })),
  active: () => api.list<FriendChallenge>('/api/friend-challenges/active'),
  create: (challenge: NewChallenge) => change.post('/api/friend-challenges', challenge),
  respond: (uuid: string, action: 'accept' | 'decline') =>
    change.set(
      path`/api/friend-challenges/${uuid}/respond`,
      { action },
      {
        proof: async () => {
          const [{ data }, member] = await Promise.all([challenges.get(uuid), lastMember()]);
          const own = data?.participants?.find((participant) => participant.uuid === member);
          return own && own.status === (action === 'accept' ? 'accepted' : 'declined');
        },
      },
    ),
};
