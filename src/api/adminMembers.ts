import { isAdmin, type AccountStatus, type Role, type User } from './auth';
import { api } from './client/api';
import { changing, changingQuietly } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';
import type { MemberSummary } from './members';

export interface AdminMember extends MemberSummary {
  email?: string | null;
  phone?: string | null;
  address?: string | null;
  bio?: string | null;
  preferred_genres?: User['preferred_genres'];
  created_at?: string;
  status?: AccountStatus;
  /** Some answers have this in place of `role`. */
  user_role?: Role | null;
  is_admin?: Flag;
  is_super_admin?: Flag;
  is_online?: Flag | null;
  actions_count?: number;
  residence_doc_url?: string | null;
  /** 1: accepted; 0: refused; anything else: nobody has looked yet. */
  residence_doc_verified?: number | null;
}

export interface SimilarNameMatch {
  uuid: string;
  name: string;
  status: AccountStatus;
  phone?: string | null;
  email?: string | null;
  /** From 0 to 1. */
  similarity_score?: number;
  match_type?: 'exact_normalized' | 'levenshtein' | 'substring' | (string & {});
}

export interface SuspendedMember {
  uuid: string;
  name: string;
  email?: string | null;
  phone?: string | null;
  suspended_at?: string | null;
  /** Missing for a suspension without end. */
  suspended_until?: string | null;
  days_remaining?: number | null;
  suspension_reason?: string | null;
  suspended_by_name?: string | null;
}

export interface SanctionHistory {
  user: { name: string };
  sanctions: {
    id: number;
    type: 'suspension' | 'reactivation' | (string & {});
    reason?: string | null;
    duration_days?: number | null;
    admin_name?: string | null;
    created_at: string;
  }[];
}

export interface AdminDashboardSummary {
  users?: { active?: number; suspended?: number };
  books?: { total?: number };
  borrows?: { active?: number; overdue?: number };
  pending_borrow_requests?: number;
  /** Some answers have these two in place of the counts above. */
  suspended_members?: number;
  overdue_borrows?: number;
}

interface MemberQuery {
  status?: 'active' | 'pending_admin';
  role_filter?: 'responsable';
  page?: number;
  limit?: number;
  search?: string;
}

interface Suspension {
  reason: string;
  adminNote?: string;
  durationDays: number | null;
}

export type GivenRole = 'admin' | 'relay' | 'contributor';

const change = changing('members');
const changeOneOfMany = changingQuietly('members');

const saysOf = (uuid: string, isDone: (member: AdminMember) => boolean) => ({
  proof: saysNow(() => adminMembers.get(uuid), isDone),
});

/** The service gives a role as a flag, as `role` or as `user_role`. */
export function hasRole(member: AdminMember, sought: GivenRole): boolean {
  const role = member.role ?? member.user_role ?? undefined;
  return {
    admin: isAdmin({ role }) || !!member.is_admin,
    relay: !!member.is_relay_member,
    contributor: role === 'contributor' || !!member.is_contributor,
  }[sought];
}

export const adminMembers = {
  dashboard: () => api.get<AdminDashboardSummary>('/api/admin/dashboard'),
  list: (query: MemberQuery) =>
    api.list<AdminMember>(withQuery('/api/admin/members', { ...query })),
  get: (uuid: string) => api.get<AdminMember>(path`/api/admin/members/${uuid}`),
  similarNames: (uuid: string) =>
    api.get<{ items?: SimilarNameMatch[] }>(
      path`/api/admin/members/${uuid}/similar-names` + '?limit=20',
    ),
  /** `isOneOfMany`: no list loads again. The caller has the lists load once, at the end. */
  approve: (uuid: string, isOneOfMany = false) =>
    (isOneOfMany ? changeOneOfMany : change).patch(
      path`/api/admin/members/${uuid}/approve`,
      {},
      saysOf(uuid, ({ status }) => status === 'active'),
    ),
  reject: (uuid: string, reason: string, isOneOfMany = false) =>
    (isOneOfMany ? changeOneOfMany : change).patch(
      path`/api/admin/members/${uuid}/reject`,
      { reason },
      saysOf(uuid, ({ status }) => status === 'rejected'),
    ),
  judgeDocument: (uuid: string, verified: 0 | 1) =>
    change.patch(path`/api/admin/members/${uuid}/verify-residence-doc`, { verified }),

  suspended: () => api.list<SuspendedMember>('/api/admin/sanctions'),
  sanctionsOf: (uuid: string) =>
    api.get<SanctionHistory>(path`/api/admin/members/${uuid}/sanctions`),
  suspend: (uuid: string, suspension: Suspension) =>
    change.patch(
      path`/api/admin/members/${uuid}/suspend`,
      suspension,
      saysOf(uuid, ({ status }) => status === 'suspended'),
    ),
  reactivate: (uuid: string) =>
    change.patch(
      path`/api/admin/members/${uuid}/reactivate`,
      {},
      saysOf(uuid, ({ status }) => status === 'active'),
    ),

  giveRole: (uuid: string, role: GivenRole, isGiven: boolean) => {
    const action = isGiven ? 'promote' : 'demote';
    const isDone = saysOf(uuid, (member) => hasRole(member, role) === isGiven);
    if (role === 'contributor') {
      return change.set(path`/api/contributors/${uuid}/${action}`, {}, isDone);
    }
    const step = role === 'relay' ? `${action}-relay` : action;
    return change.patch(path`/api/admin/members/${uuid}/${step}`, {}, isDone);
  },
};
