import type { Flag, Role, User } from './auth';
import { api } from './client';

/** Another member, as lists and public profiles show them. */
export interface MemberSummary {
  uuid: string;
  name: string;
  pseudo?: string | null;
  avatar_url?: string | null;
  city?: string | null;
  role?: Role;
  is_relay_member?: Flag;
  is_contributor?: Flag;
}

/** What a member changes of their own record. */
export type MemberChanges = Partial<Pick<User, 'latitude' | 'longitude' | 'city'>>;

export const members = {
  updateMe: (changes: MemberChanges) => api.patch<User>('/api/users/me', changes, { touches: ['member'] }),
};
