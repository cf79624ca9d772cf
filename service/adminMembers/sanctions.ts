/*
 * Suspends and reactivates members, and lists both the accounts that are shut out now and the
 * history of one member. The account holds the present state, while store.sanctions keeps a row
 * for each suspension or reactivation, oldest first. Both routes that change something check the
 * target before writing, then update the account, add the row, notify the member and log the
 * action. The rule protecting administrators is shared with the changes of role.
 */
import { Hono } from 'hono';

import type { SanctionHistory, SuspendedMember } from '../../src/api/adminMembers';
import { DAY } from '../../src/utils/durations';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, textOrNull } from '../http';
import { accountById, isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import { type MemberEnv, adminsOnly } from '../signedIn';
import { type Store, newId } from '../store';
import { memberInPath } from './adminRecord';

/**
 * The lengths in days that may be chosen; null is a suspension without an end.
 */
const DURATIONS = [3, 7, 15, 30, null];

/**
 * One entry of the history. Rows are added and never changed here, so a reactivation is a row of
 * its own rather than an end written into the suspension.
 */
export interface Sanction {
  id: number;
  memberId: number;
  type: 'suspension' | 'reactivation';
  reason: string | null;
  duration_days: number | null;
  /** Kept for the association: no answer holds it. */
  note: string | null;
  adminId: number;
  created_at: string;
}

/**
 * Falls back to a general name when there is no id, no such account, or no name left on it.
 */
const nameOf = (store: Store, id?: number) =>
  (id && accountById(store, id)?.realName) || 'Administration';

function suspendedMember(store: Store, account: Account): SuspendedMember {
  const { uuid, realName: name, email, phone, status } = account;
  // Rows are pushed in order of time, so the last match is the latest suspension. A member may
  // have several.
  const last = store.sanctions.findLast(
    ({ memberId, type }) => memberId === account.id && type === 'suspension',
  );
  const isDisabled = status === 'disabled';
  // An account that its member disabled has no end date, even if one is left from an earlier
  // suspension.
  const until = isDisabled ? null : (account.suspended_until ?? null);
  // The days left are rounded up and never negative: six and a half days give 7, and a date that
  // has passed gives 0. Without an end date the result stays null.
  return {
    uuid,
    name,
    email,
    phone,
    suspended_at: last?.created_at ?? null,
    suspended_until: until,
    days_remaining: until && Math.max(0, Math.ceil((Date.parse(until) - Date.now()) / DAY)),
    suspension_reason: isDisabled ? account.disabled_reason : account.suspension_reason,
    // Members disable their accounts themselves.
    suspended_by_name: isDisabled ? name : nameOf(store, last?.adminId),
  } as SuspendedMember;
}

const SUPER_ONLY = 'Seul un super-administrateur peut agir sur un administrateur.';

/**
 * Returns the message of refusal, or null if the admin may act. The first check compares objects,
 * so both accounts must come from the same store. The second holds for super-administrators too,
 * which leaves them only plain administrators and members to act on.
 */
export function protectedFrom(admin: Account, target: Account): string | null {
  if (target === admin) return 'Vous ne pouvez pas agir sur votre propre compte.';
  if (target.role === 'super_admin') return 'Un super-administrateur est intouchable ici.';
  return isAdmin(target) && admin.role !== 'super_admin' ? SUPER_ONLY : null;
}

/**
 * Suspended by an administrator, or disabled by the member. Deleted accounts are left out: they have
 * no telephone number left, so nobody can sign in to them again.
 */
export const isShutOut = ({ status, phone }: Account) =>
  !!phone && (status === 'suspended' || status === 'disabled');

export const sanctions = new Hono<MemberEnv>();
sanctions.use(adminsOnly);

sanctions.get('/', (c) => {
  const { store } = c.var;
  return ok(
    c,
    store.accounts.filter(isShutOut).map((account) => suspendedMember(store, account)),
  );
});

export const memberSanctions = new Hono<MemberEnv>();
memberSanctions.use(adminsOnly);

memberSanctions.get('/:uuid/sanctions', (c) => {
  const { store } = c.var;
  const { id, realName: name } = memberInPath(c);
  // Takes the note and the two account ids out of each row before it is sent, and puts the name of
  // the administrator in. The array is a new one, so reversing it below to show the newest first
  // leaves the store in order.
  const rows = store.sanctions
    .filter(({ memberId }) => memberId === id)
    .map(({ adminId, note: _, memberId: __, ...row }) => ({
      ...row,
      admin_name: nameOf(store, adminId),
    }));
  return ok<SanctionHistory>(c, { user: { name }, sanctions: rows.reverse() });
});

memberSanctions.patch('/:uuid/suspend', async (c) => {
  const { store, member: admin } = c.var;
  const target = memberInPath(c);
  const body = await readBody(c);
  const reason = textOrNull(body.reason)?.trim();
  // The cast checks nothing. It is DURATIONS.includes below that rejects a missing value or the
  // string "7".
  const days = body.durationDays as number | null;
  const refusal = protectedFrom(admin, target);
  if (refusal) return refuse(c, 409, refusal);
  if (target.status !== 'active') return refuse(c, 409, "Ce membre n'est pas actif.");
  if (!reason) return refuse(c, 400, 'Choisissez une raison');
  if (!DURATIONS.includes(days)) return refuse(c, 400, 'Durée inconnue.');
  const now = new Date();
  // With 7 days the end is 168 hours from now; with null it stays null. The same moment serves for
  // the row below, so both dates agree.
  Object.assign(target, {
    status: 'suspended',
    suspension_reason: reason,
    suspended_until: days && new Date(now.getTime() + days * DAY).toISOString(),
  });
  store.sanctions.push({
    id: newId(store),
    memberId: target.id,
    type: 'suspension',
    reason,
    duration_days: days,
    note: textOrNull(body.adminNote),
    adminId: admin.id,
    created_at: now.toISOString(),
  });
  notify(store, target, { type: 'account_update', title: 'Compte suspendu', body: reason });
  logAction(c, 'suspend_member', target.realName);
  return ok(c, undefined, { message: `${target.realName} est suspendu.` });
});

memberSanctions.patch('/:uuid/reactivate', (c) => {
  const { store, member: admin } = c.var;
  const target = memberInPath(c);
  // Accounts disabled by their members pass as well, so an administrator can open them again.
  if (!isShutOut(target)) return refuse(c, 409, "Ce membre n'est pas suspendu.");
  // Without this check a plain administrator could undo what only a super-administrator may
  // impose.
  if (isAdmin(target) && admin.role !== 'super_admin') return refuse(c, 409, SUPER_ONLY);
  // Clears the traces of both ways to be shut out, as either may have led here.
  Object.assign(target, {
    status: 'active',
    suspended_until: null,
    suspension_reason: null,
    disabled_reason: null,
  });
  store.sanctions.push({
    id: newId(store),
    memberId: target.id,
    type: 'reactivation',
    reason: null,
    duration_days: null,
    note: null,
    adminId: admin.id,
    created_at: new Date().toISOString(),
  });
  notify(store, target, {
    type: 'account_update',
    title: 'Compte réactivé',
    body: 'Vous pouvez de nouveau emprunter et prêter des livres.',
  });
  logAction(c, 'reactivate_member', target.realName);
  return ok(c, undefined, { message: `${target.realName} est réactivé.` });
});
