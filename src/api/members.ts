import type { Flag, Role } from './auth';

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
