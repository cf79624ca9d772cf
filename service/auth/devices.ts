/*
 * Lets a member see the open sessions of the account and end one of them or all others. The
 * current session is recognised by the refresh token in a request header, through namedSession,
 * and rows are always matched on the member's id as well.
 */
import { Hono } from 'hono';

import type { AuthSession } from '../../src/api/devices';
import { ok, refuse } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { endSessions, namedSession } from './sessions';

export const devices = new Hono<MemberEnv>();
devices.use(membersOnly);

devices.get('/', (c) => {
  const { store, member } = c.var;
  const current = namedSession(c);
  const rows = store.sessions
    .filter(({ accountId }) => accountId === member.id)
    .map((session): AuthSession => ({
      id: session.id,
      user_agent: session.userAgent,
      device_label: null,
      created_at: session.created_at,
      expires_at: session.expires_at,
      ip: session.ip,
      is_current: session === current,
    }));
  // The current session comes first, the others follow from newest to oldest.
  rows.sort(
    (a, b) =>
      Number(b.is_current) - Number(a.is_current) || b.created_at.localeCompare(a.created_at),
  );
  return ok(c, rows);
});

devices.delete('/', (c) => {
  const { store, member } = c.var;
  const current = namedSession(c);
  // Without a known current session, the condition below would match every session of the member,
  // including the one asking.
  if (!current) return refuse(c, 409, "Cet appareil n'a pas été reconnu. Reconnectez-vous.");
  endSessions(store, (session) => session.accountId === member.id && session !== current);
  return ok(c);
});

devices.delete('/:id', (c) => {
  const { store, member } = c.var;
  // Another member's session id gets the same 404 as one that does not exist.
  const session = store.sessions.find(
    ({ id, accountId }) => accountId === member.id && String(id) === c.req.param('id'),
  );
  if (!session) return refuse(c, 404, 'Cette session est déjà terminée.');
  endSessions(store, (each) => each === session);
  return ok(c);
});
