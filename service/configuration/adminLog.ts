import type { Context } from 'hono';

import type { MemberEnv } from '../signedIn';
import { newId } from '../store';

/** Something that an administrator did. */
export interface LoggedAction {
  id: number;
  /** What was done: "suspend_member", "update_depot". */
  action: string;
  adminId: number;
  /** What it was done to: a member's uuid, a setting's key. Never a secret's value. */
  target_key: string | null;
  ip_address: string | null;
  created_at: string;
}

/** Every change by an administrator leaves a row. */
export function logAction(c: Context<MemberEnv>, action: string, target?: string | number): void {
  const { store, member } = c.var;
  store.adminLog.push({
    id: newId(store),
    action,
    adminId: member.id,
    target_key: target === undefined ? null : String(target),
    ip_address: c.env?.incoming?.socket.remoteAddress?.replace('::ffff:', '') ?? null,
    created_at: new Date().toISOString(),
  });
}
