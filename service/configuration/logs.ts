/*
 * Turns the stored log of administrators' actions into rows for display, newest first and with the
 * administrator's name and email. `logged` does the filtering and sorting; the route here pages
 * its result, and the secrets' audit calls it too.
 */
import { Hono } from 'hono';

import type { AuditLogEntry } from '../../src/api/configuration';
import { named, okPage } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, adminsOnly } from '../signedIn';
import type { Store } from '../store';
import type { LoggedAction } from './adminLog';

/**
 * Patterns on action names: "reminder_send" falls under borrows, while "update_setting" fits no
 * family and shows only in the unfiltered log.
 */
const FAMILIES: Record<string, RegExp> = {
  secrets: /_secret$|^rotate_key$/,
  members: /_member$|^(promote|demote)_/,
  borrows: /_borrow$|^reminder_/,
  depots: /_depot$/,
  logins: /^login/,
};

function logEntry(store: Store, { adminId, ...row }: LoggedAction): AuditLogEntry {
  const admin = accountById(store, adminId);
  return { ...row, admin_id: adminId, admin_name: admin?.realName, admin_email: admin?.email };
}

export function logged(store: Store, name?: string): AuditLogEntry[] {
  const family = named(FAMILIES, name);
  // `filter` makes a new array, so the sort leaves the store's own order alone. ISO dates in UTC
  // sort as text in order of time.
  return store.adminLog
    .filter(({ action }) => !family || family.test(action))
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .map((row) => logEntry(store, row));
}

export const logs = new Hono<MemberEnv>();

logs.get('/', adminsOnly, (c) => okPage(c, logged(c.var.store, c.req.query('filter'))));
