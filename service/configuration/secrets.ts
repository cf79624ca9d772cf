/*
 * Lets super admins list, reveal, replace, empty and test the stored keys, and read the log of
 * what was done with them. A key's row is never added or removed here: only its value and date
 * change, and null means no value. Handlers for one key start from `secretOf`, which stops with a
 * 404 for an unknown name, and lists go through `secretRecord`, which takes the value out.
 */
import { type Context, Hono } from 'hono';

import type { AdminSecret, SecretTest, SecretsMeta } from '../../src/api/secrets';
import { ok, readTexts, refuse, stop } from '../http';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import { logAction } from './adminLog';
import { logged } from './logs';
import type { StoredSecret } from './seedConfiguration';

function secretOf(c: Context<MemberEnv>): StoredSecret {
  const secret = c.var.store.secrets.find(({ key_name: key }) => key === c.req.param('key'));
  return secret ?? stop(c, 404, 'Clé inconnue.');
}

/**
 * Takes `value` out before spreading the rest, so a field added to `StoredSecret` will be sent
 * unless it is taken out here as well.
 */
const secretRecord = ({ value, ...secret }: StoredSecret): AdminSecret => ({
  ...secret,
  has_value: value === null ? 0 : 1,
});

/** The keys to outside services. Only "reveal" sends a value, and no cache may keep it. */
export const secrets = new Hono<MemberEnv>();
// Must stay above the routes: Hono runs handlers in the order they are registered, so a route
// placed before it would skip this check.
secrets.use(superAdminsOnly);

secrets.get('/', (c) => {
  const rows = c.var.store.secrets;
  const missing = rows.filter(({ is_required, value }) => is_required && value === null);
  const meta: SecretsMeta = { master_key_configured: false, required_missing: missing.length };
  return ok(c, rows.map(secretRecord), { meta });
});

secrets.get('/audit', (c) => {
  // A limit that is missing, zero or not a number becomes 50.
  const most = Number(c.req.query('limit')) || 50;
  return ok(c, logged(c.var.store, 'secrets').slice(0, most));
});

secrets.get('/:key/reveal', (c) => {
  c.header('Cache-Control', 'no-store');
  const { value, is_secret: isSecret, key_name: key } = secretOf(c);
  // Entries with `is_secret` 0, such as SMS_SENDER, are refused here even when they have a value.
  if (value === null || !isSecret) return refuse(c, 409, "Il n'y a rien à révéler.");
  // Logged before the value goes out, under a name that the "secrets" family of the log
  // recognises.
  logAction(c, 'view_secret', key);
  return ok(c, { value });
});

secrets.patch('/:key', async (c) => {
  const secret = secretOf(c);
  const { value } = await readTexts(c, 'value');
  // Trimming serves only this check; the value is stored as it was typed, spaces included.
  // Emptying a key is left to the delete route.
  if (!value.trim()) return refuse(c, 400, 'Valeur vide non autorisée.');
  Object.assign(secret, { value, updated_at: new Date().toISOString() });
  logAction(c, 'update_secret', secret.key_name);
  return ok(c);
});

secrets.delete('/:key', (c) => {
  const secret = secretOf(c);
  if (secret.value === null) return refuse(c, 409, "Cette clé n'a pas de valeur.");
  // Keeps the row, so a required key then counts as missing in the list. The log uses the same
  // action name as a replacement.
  Object.assign(secret, { value: null, updated_at: new Date().toISOString() });
  logAction(c, 'update_secret', secret.key_name);
  return ok(c);
});

/** No outside service is asked here: a key of eight characters passes. */
secrets.post('/:key/test', (c) => {
  const { value, label, category } = secretOf(c);
  if (value === null) return refuse(c, 409, "Cette clé n'a pas de valeur.");
  const success = value.length >= 8;
  const message = success ? `${label} : connexion établie.` : `${label} : clé refusée.`;
  return ok<SecretTest>(c, { success, message, details: { category } });
});
