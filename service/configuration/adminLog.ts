import type { Context } from 'hono';

import { callerOf } from '../http';
import { isAdmin } from '../members/accounts';
import type { MemberEnv } from '../signedIn';
import { newId } from '../store';

export interface LoggedAction {
  id: number;
  /** "suspend_member" or "update_depot", for example. */
  action: string;
  adminId: number;
  /** A member's name, a book's title, a setting's key. Never a secret's value. */
  target_key: string | null;
  ip_address: string | null;
  created_at: string;
}

/** Logs administrators only. Relay members may use some of their paths. */
export function logAction(c: Context<MemberEnv>, action: string, target?: string | number): void {
  const { store, member } = c.var;
  if (!isAdmin(member)) return;
  store.adminLog.push({
    id: newId(store),
    action,
    adminId: member.id,
    target_key: target === undefined ? null : String(target),
    ip_address: callerOf(c),
    created_at: new Date().toISOString(),
  });
}
