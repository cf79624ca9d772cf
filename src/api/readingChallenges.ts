import { api } from './client/api';
import { changing } from './client/changing';
import { path } from './client/path';

export interface ChallengeReward {
  badgeKey?: string;
  badgeName?: string;
  badgeIcon?: string;
  rarity?: string;
}

/** A challenge of the association's, with the member's progress. */
export interface UserChallenge {
  id: number | string;
  title: string;
  description?: string;
  icon_name?: string;
  progress: number;
  target: number;
  unit: string;
  joined: boolean;
  endsAt?: string | null;
  reward?: string;
  rewards?: ChallengeReward[];
  totalXp?: number;
  /** True in one answer only, so that it is celebrated once. */
  justCompleted?: boolean;
}

export const readingChallenges = {
  mine: () => api.get<UserChallenge[]>('/api/users/me/challenges'),
  join: (id: UserChallenge['id']) =>
    changing('challenges').set(path`/api/users/me/challenges/${id}/join`, {}),
};
