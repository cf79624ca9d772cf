import { createMiddleware } from 'hono/factory';

import type { AccountStatus } from '../src/api/auth';
import { acceptToken, sessionOf } from './auth/sessions';
import { type Env, refuse } from './http';
import { accountById, isAdmin } from './members/accounts';
import type { Account } from './members/members';
import type { Store } from './store';

export type MemberEnv = Env & { Variables: { member: Account } };

interface Refusal {
  message: string;
  status?: AccountStatus;
}

const BLOCKED: Record<Exclude<AccountStatus, 'active'>, string> = {
  pending_phone:
    "Votre numéro de téléphone n'est pas encore vérifié. Reprenez l'inscription pour recevoir un nouveau code.",
  pending_admin: "Votre inscription est en attente de validation par l'administrateur.",
  suspended: 'Votre compte est suspendu.',
  disabled: 'Votre compte est désactivé.',
  rejected: "Votre inscription n'a pas été validée par l'administrateur.",
};

/** Why an account may not use the service. The app shows its status page when it gets a `status`. */
export const blockOf = ({ status }: Account): Refusal | null =>
  status === 'active' ? null : { message: BLOCKED[status], status };

/** Ends a suspension whose last day has passed. */
export function liftSuspension(account: Account): void {
  const { status, suspended_until: until } = account;
  if (status !== 'suspended' || !until || Date.parse(until) > Date.now()) return;
  Object.assign(account, { status: 'active', suspended_until: null, suspension_reason: null });
}

export const SESSION_OVER = 'Votre session a expiré. Veuillez vous reconnecter.';

export const tokenIn = (authorization = '') => authorization.replace(/^Bearer /, '');

export function memberOf(store: Store, authorization?: string): Account | undefined {
  const token = tokenIn(authorization);
  const session = sessionOf(store, token);
  const member = session && accountById(store, session.accountId);
  if (!member || !acceptToken(session, token)) return undefined;
  liftSuspension(member);
  return member;
}

const guard = (refusalOf: (member: Account) => Refusal | null) =>
  createMiddleware<MemberEnv>(async (c, next) => {
    const member = memberOf(c.var.store, c.req.header('authorization'));
    if (!member) return refuse(c, 401, SESSION_OVER);
    const refusal = refusalOf(member);
    if (refusal) return refuse(c, 403, refusal.message, { status: refusal.status });
    c.set('member', member);
    return next();
  });

/**
 * Lets in every signed-in account, blocked ones too. For requests that the app sends by itself, also
 * from the status pages: a 403 there would end the session.
 */
export const signedIn = guard(() => null);

export const membersOnly = guard(blockOf);

export const adminsOnly = guard(
  (member) =>
    blockOf(member) ?? (isAdmin(member) ? null : { message: 'Réservé aux administrateurs.' }),
);

export const superAdminsOnly = guard(
  (member) =>
    blockOf(member) ??
    (member.role === 'super_admin' ? null : { message: 'Réservé au super-administrateur.' }),
);

/** Administrators and relay members look after copies and add books. */
export const isStaff = (member: Account) => isAdmin(member) || !!member.is_relay_member;

export const staffOnly = guard(
  (member) =>
    blockOf(member) ?? (isStaff(member) ? null : { message: "Réservé à l'équipe et aux relais." }),
);
