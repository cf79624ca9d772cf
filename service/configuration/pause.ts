/*
 * Switches feature flags on and off, with borrowing's pause as one flag that also keeps a reason
 * and an administrator. Both the general switch and the pause and resume routes go through
 * `setFlag`, which changes the flag, updates `store.pause` if needed and logs the action. The
 * status route reads the two parts back together.
 */
import { type Context, Hono } from 'hono';

import type { BorrowPauseStatus } from '../../src/api/configuration';
import { isPaused } from '../borrows/borrowRefusal';
import { ok, readBody, readTexts, refuse } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import { logAction } from './adminLog';

const PAUSED = 'borrows_paused';

/**
 * Returns false for an unknown key, before anything is changed or logged; the general switch turns
 * that into a 404.
 */
function setFlag(c: Context<MemberEnv>, key: string, isEnabled: boolean, reason = ''): boolean {
  const { store, member } = c.var;
  const flag = store.flags.find(({ flagKey }) => flagKey === key);
  if (!flag) return false;
  flag.isEnabled = isEnabled;
  // Written on resuming too, which empties the reason. The general switch sends no reason, so
  // pausing through it leaves an empty one.
  if (key === PAUSED) store.pause = { reason, adminId: member.id };
  logAction(c, isEnabled ? 'enable_setting' : 'disable_setting', key);
  return true;
}

export const featureSwitches = new Hono<MemberEnv>();

featureSwitches.patch('/:key', superAdminsOnly, async (c) => {
  const { isEnabled } = await readBody(c);
  if (typeof isEnabled !== 'boolean') return refuse(c, 400, 'Valeur manquante.');
  return setFlag(c, c.req.param('key'), isEnabled) ? ok(c) : refuse(c, 404, 'Flag inconnu.');
});

export const pause = new Hono<MemberEnv>();

pause.get('/pause-status', superAdminsOnly, (c) => {
  const { store } = c.var;
  const paused = isPaused(store);
  // `store.pause` outlives the pause, so its reason and name are sent only while borrowing is
  // paused. The `||` turns both false and a missing account into null.
  return ok<BorrowPauseStatus>(c, {
    paused,
    reason: paused ? store.pause.reason : '',
    updatedByName: (paused && accountById(store, store.pause.adminId)?.name) || null,
  });
});

pause.post('/pause', superAdminsOnly, async (c) => {
  setFlag(c, PAUSED, true, (await readTexts(c, 'reason')).reason.trim());
  return ok(c, undefined, { message: 'Les emprunts sont en pause.' });
});

pause.post('/resume', superAdminsOnly, (c) => {
  setFlag(c, PAUSED, false);
  return ok(c, undefined, { message: 'Les emprunts ont repris.' });
});
