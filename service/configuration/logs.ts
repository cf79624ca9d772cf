import { Hono } from 'hono';

import type { AuditLogEntry } from '../../src/api/configuration';
import { okPage } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, adminsOnly } from '../signedIn';
import type { Store } from '../store';
import type { LoggedAction } from './adminLog';

/** How the actions of a family begin or end. */
const FAMILIES: Record<string, RegExp> = {
  secrets: /_secret$|^rotate_key$/,
  members: /_member$|^(promote|demote)_/,
  borrows: /_borrow$|^reminder_/,
  depots: /_depot$/,
  logins: /^login/,
};

export function logEntry(store: Store, { adminId, ...row }: LoggedAction): AuditLogEntry {
  const admin = accountById(store, adminId);
  return { ...row, admin_id: adminId, admin_name: admin?.name, admin_email: admin?.email };
}

/** The latest first. */
export const logged = (store: Store, family?: RegExp) =>
  store.adminLog
    .filter(({ action }) => !family || family.test(action))
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .map((row) => logEntry(store, row));

export const logs = new Hono<MemberEnv>();

logs.get('/', adminsOnly, (c) =>
  okPage(c, logged(c.var.store, FAMILIES[c.req.query('filter') ?? ''])),
);
