/*
 * Builds the view of an account that administrators get, and finds the account named in a path.
 * The summary is spread first, so that the fields written after it, such as the real name, win
 * over any of the same name.
 */
import type { Context } from 'hono';

import type { AdminMember } from '../../src/api/adminMembers';
import { parseGenres } from '../../src/utils/genres';
import { summary } from '../friends/memberSummary';
import { rowInPath } from '../http';
import { isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import type { MemberEnv } from '../signedIn';
import type { Store } from '../store';

export function adminRecord(store: Store, account: Account): AdminMember {
  const { email, phone, address, bio, created_at, status, role } = account;
  return {
    ...summary(store, account),
    name: account.realName,
    email,
    phone,
    address,
    bio,
    created_at,
    status,
    preferred_genres: parseGenres(account.preferred_genres),
    is_admin: isAdmin(account) ? 1 : 0,
    is_super_admin: role === 'super_admin' ? 1 : 0,
    is_online: store.channel.isOnline(account.uuid) ? 1 : 0,
    actions_count: store.adminLog.filter(({ adminId }) => adminId === account.id).length,
    residence_doc_url: account.residence_doc_url ?? null,
    residence_doc_verified: account.residence_doc_verified ?? null,
  };
}

/**
 * Callers change the result and compare it by identity, so it has to be the stored account, not a
 * copy.
 */
export const memberInPath = (c: Context<MemberEnv>): Account =>
  rowInPath(c, c.var.store.accounts, 'uuid', 'Membre introuvable.');
