/*
 * Gives and takes away the roles of administrator, relay member and contributor. Two tables
 * describe the changes, and the loops at the end make one route of each entry, open to
 * super-administrators only. All the routes run through change, which checks the target, applies
 * the entry, notifies the member and logs the action.
 */
import { type Context, Hono } from 'hono';

import { logAction } from '../configuration/adminLog';
import { ok, refuse } from '../http';
import { isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import { relieve } from '../relayPoints/relieve';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import type { Store } from '../store';
import { memberInPath } from './adminRecord';
import { protectedFrom } from './sanctions';

/**
 * One change of role. isDone tells whether the target is already in the state that apply brings
 * about, so the two must be kept in step.
 */
interface Change {
  isDone: (target: Account) => boolean;
  apply: (target: Account, store: Store) => void;
  action: string;
  news: { type: string; title: string; body: string; data?: { action: string } };
}

const account = (title: string, body: string) => ({ type: 'account_update', title, body });

const CHANGES: Record<string, Change> = {
  promote: {
    isDone: isAdmin,
    apply: (target) => Object.assign(target, { role: 'admin' }),
    action: 'promote_admin',
    news: account('Vous êtes administrateur', "L'espace d'administration vous est ouvert."),
  },
  demote: {
    isDone: (target) => !isAdmin(target),
    // The contributor flag outlives the time as administrator: a contributor who was promoted
    // falls back to "contributor", anybody else to "user".
    apply: (target) =>
      Object.assign(target, { role: target.is_contributor ? 'contributor' : 'user' }),
    action: 'demote_admin',
    news: account('Vos droits ont changé', "Vous n'êtes plus administrateur."),
  },
  'promote-relay': {
    isDone: (target) => !!target.is_relay_member,
    // A former relay member gets the relay point at their home back.
    apply: (target, { relayPoints }) => {
      const home = relayPoints.find((point) => point.member_id === target.id);
      if (home) home.is_active = true;
      // Without a relay point at home the depot is null, and a depot left from earlier is
      // overwritten.
      Object.assign(target, { is_relay_member: true, relay_depot_id: home?.id ?? null });
    },
    action: 'promote_relay',
    news: {
      ...account(
        'Vous êtes membre relais',
        'Indiquez vos horaires dans votre espace : les membres peuvent vous apporter des livres.',
      ),
      data: { action: 'relay_promotion' },
    },
  },
  'demote-relay': {
    isDone: (target) => !target.is_relay_member,
    // Left to relieve, as there is more to undo here than a flag on the account.
    apply: (target, store) => relieve(store, target),
    action: 'demote_relay',
    news: {
      ...account('Vos droits ont changé', "Vous n'êtes plus membre relais. Merci pour votre aide."),
      data: { action: 'relay_removal' },
    },
  },
};

/** Administrators who become contributors, or stop being one, stay administrators. */
const CONTRIBUTOR: Record<string, Change> = {
  promote: {
    isDone: (target) => !!target.is_contributor,
    // The flag and the role are set together. For an administrator the flag alone changes, and the
    // demotion above reads it later.
    apply: (target) =>
      Object.assign(target, {
        is_contributor: true,
        role: isAdmin(target) ? target.role : 'contributor',
      }),
    action: 'promote_contributor',
    news: account('Vous êtes contributeur', 'Vous pouvez publier des revues de tous les livres.'),
  },
  demote: {
    isDone: (target) => !target.is_contributor,
    apply: (target) =>
      Object.assign(target, {
        is_contributor: false,
        role: isAdmin(target) ? target.role : 'user',
      }),
    action: 'demote_contributor',
    news: account('Vos droits ont changé', "Vous n'êtes plus contributeur."),
  },
};

function change(c: Context<MemberEnv>, { isDone, apply, action, news }: Change) {
  const target = memberInPath(c);
  // Comes first, so that nobody changes their own role and no super-administrator is changed by
  // another.
  const refusal = protectedFrom(c.var.member, target);
  if (refusal) return refuse(c, 409, refusal);
  if (target.status !== 'active') return refuse(c, 409, "Ce membre n'est pas actif.");
  // Has to run before apply, after which it would be true each time. It also spares the member a
  // second notification when the button is pressed twice.
  if (isDone(target)) return refuse(c, 409, 'Le rôle de ce membre a déjà été changé.');
  apply(target, c.var.store);
  notify(c.var.store, target, news);
  logAction(c, action, target.realName);
  return ok(c);
}

export const roles = new Hono<MemberEnv>();
// The key of the entry becomes the end of the path, so renaming a key changes the address that
// clients call.
for (const [name, one] of Object.entries(CHANGES)) {
  roles.patch(`/:uuid/${name}`, superAdminsOnly, (c) => change(c, one));
}

export const contributors = new Hono<MemberEnv>();
// Both tables have a promote and a demote; the separate router keeps their paths apart.
for (const [name, one] of Object.entries(CONTRIBUTOR)) {
  contributors.post(`/:uuid/${name}`, superAdminsOnly, (c) => change(c, one));
}
