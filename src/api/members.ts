import type { Role, User } from './auth';
import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { saveOwnRecord } from './ownRecord';

/** Another member, as lists show them; each list fills part of the fields. */
export interface MemberSummary {
  uuid: string;
  id?: number;
  name: string;
  pseudo?: string | null;
  avatar_url?: string | null;
  city?: string | null;
  role?: Role;
  is_relay_member?: Flag;
  is_contributor?: Flag;
  rating?: number | null;
  total_borrows?: number;
  review_count?: number;
  contribution_score?: number;
  /** Only in search results. */
  friendship_status?: 'accepted' | 'pending_sent' | 'pending_received' | (string & {}) | null;
}

interface Badge {
  badge_key: string;
  badge_name?: string | null;
  rarity?: 'legendary' | 'epic' | 'rare' | (string & {}) | null;
}

/** What everyone may see of a member. Some counters come under either of two names. */
export interface PublicProfile extends MemberSummary {
  display_name?: string | null;
  bio?: string | null;
  /** Only when the member shows it. */
  email?: string | null;
  phone?: string | null;
  friends_count?: number;
  friend_count?: number;
  book_count?: number;
  active_borrows?: number;
  completed_borrows?: number;
  followers_count?: number;
  is_following?: Flag;
  badges?: Badge[];
  badges_count?: number;
  total_xp?: number;
  /** False hides the member's reviews. */
  privacy_show_reading_history?: Flag;
}

export type OwnProfile = Pick<
  User,
  | 'name'
  | 'pseudo'
  | 'email'
  | 'city'
  | 'address'
  | 'latitude'
  | 'longitude'
  | 'bio'
  | 'facebook_profile'
> & { preferred_genres: string[] };

export const members = {
  profile: (uuid: string) => api.get<PublicProfile>(path`/api/users/${uuid}/public-profile`),
  avatar: (uuid: string) =>
    api.get<Pick<MemberSummary, 'avatar_url'>>(path`/api/users/${uuid}/profile`),
  /** Those who write the most reviews. */
  topContributors: (period?: 'month') =>
    api.list<MemberSummary>(withQuery('/api/social/top-contributors', { period })),
  verifyEmail: (email: string) => changing('member').set('/api/users/me/verify-email', { email }),
  updateMe: (changes: Partial<OwnProfile>) =>
    saveOwnRecord(changes, (own) => own.patch('/api/users/me', changes)),
};
