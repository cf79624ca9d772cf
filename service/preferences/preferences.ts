import { Hono } from 'hono';

import type { Preferences } from '../../src/api/preferences';
import { DEFAULT_PREFERENCES } from '../../src/utils/defaultPreferences';
import { ok, readBody, refuse, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Subject } from '../store';
import { dataOf } from './dataOf';
import { preferencesOf } from './preferencesOf';
import { seedPreferences } from './seedPreferences';

const VISIBILITIES: unknown[] = ['public', 'friends', 'private'];
const FLAGS = new Map<unknown, 0 | 1>([
  [0, 0],
  [false, 0],
  [1, 1],
  [true, 1],
]);

function readPreference(key: string, value: unknown) {
  if (/^notif_quiet_hours_(start|end)$/.test(key)) return textOrNull(value);
  if (key === 'privacy_profile_visibility') {
    return VISIBILITIES.includes(value) ? value : undefined;
  }
  return Object.hasOwn(DEFAULT_PREFERENCES, key) ? FLAGS.get(value) : undefined;
}

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

routes.get('/', (c) => ok(c, preferencesOf(c.var.store, c.var.member)));

for (const family of ['notif', 'privacy']) {
  routes.patch(`/${family}`, async (c) => {
    const { store, member } = c.var;
    const changes = Object.entries(await readBody(c)).map(
      ([key, value]) => [key, readPreference(key, value)] as const,
    );
    const isWrong = changes.some(
      ([key, value]) => !key.startsWith(`${family}_`) || value === undefined,
    );
    if (isWrong) return refuse(c, 400, 'Réglage inconnu.');
    store.preferences.set(member.id, {
      ...store.preferences.get(member.id),
      ...Object.fromEntries(changes),
    });
    return ok(c, preferencesOf(store, member), { message: 'Préférences enregistrées.' });
  });
}

routes.get('/export', (c) => ok(c, dataOf(c.var.store, c.var.member)));

/** What members have chosen themselves, by account id. Defaults are not stored. */
export const preferences: Subject<{ preferences: Map<number, Partial<Preferences>> }> = {
  seed: ({ accounts }) => ({ preferences: seedPreferences(accounts) }),
  routes: [['/api/preferences', routes]],
};
