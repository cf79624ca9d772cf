/*
 * Defines the library's adjustable settings and lets super admins list, change and reset them.
 * `RULES` holds each setting's default, label and bounds, and the types and checks are derived
 * from it. The store keeps only current values, with the last change of each in a separate map. A
 * change passes through `isKey` and `valueOf` before `changeSetting` writes it; a reset needs only
 * `isKey`, as its value comes from `RULES`. Other code can read a value with `settingOf`.
 */
import { type Context, Hono } from 'hono';

import type { AdminSetting } from '../../src/api/configuration';
import { ok, readTexts, refuse } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import type { Store } from '../store';
import { logAction } from './adminLog';

/**
 * Null for `min` or `max` means no bound on that side.
 */
const rule = <Value>(
  value: Value,
  label: string,
  min: number | null,
  max: number | null,
  description?: string,
) => ({ value, label, min, max, description });

/**
 * A new setting needs only a row here to get its type, seed, checks and routes. The type of the
 * default decides how input is read: a number must be whole and within bounds, a string is a list
 * of days.
 */
const RULES = {
  borrow_limit: rule(
    3,
    'Emprunts simultanés',
    1,
    20,
    'Combien de livres un membre peut avoir à la fois.',
  ),
  borrow_duration_default: rule(14, 'Durée habituelle (jours)', 1, 90),
  borrow_duration_min: rule(3, 'Durée la plus courte (jours)', 1, 30),
  borrow_duration_max: rule(30, 'Durée la plus longue (jours)', 1, 180),
  max_extensions_borrower: rule(1, 'Prolongations par le membre', 0, 5),
  max_extensions_admin: rule(2, "Prolongations par l'administration", 0, 10),
  relay_grace_days: rule(
    3,
    'Délai de grâce au relais (jours)',
    0,
    30,
    'Un livre attendu peut encore être déposé à un relais.',
  ),
  reservation_confirm_hours: rule(48, 'Confirmation des réservations (heures)', 1, null),
  qr_handover_hours: rule(24, 'QR de remise (heures)', 1, 168),
  qr_return_hours: rule(24, 'QR de retour (heures)', 1, 168),
  qr_relay_hours: rule(48, 'QR de relais (heures)', 1, 168),
  transfer_delay_urbain: rule(2, 'Transfert urbain (jours)', 0, 60),
  transfer_delay_regional: rule(7, 'Transfert régional (jours)', 0, 60),
  transfer_delay_interregional: rule(14, 'Transfert interrégional (jours)', 0, 60),
  transfer_delay_national: rule(30, 'Transfert national (jours)', 0, 60),
  reminder_days_before: rule(
    '3,1',
    'Rappels avant la date de retour (jours)',
    null,
    null,
    'Séparés par des virgules.',
  ),
};
type Key = keyof typeof RULES;

export type Settings = { [Name in Key]: (typeof RULES)[Name]['value'] };

export interface SettingChange {
  updated_at: string;
  adminId: number;
}

/**
 * `Object.hasOwn` keeps out inherited names such as "toString", which `in` would accept.
 */
const isKey = (key: string): key is Key => Object.hasOwn(RULES, key);
/** A setting without a value: the administration's page offers to create it. */
const MISSING = 'transfer_delay_national';

/**
 * The cast hides that one key is absent, so code that must have a value should call `settingOf`.
 */
export const seedSettings = () =>
  Object.fromEntries(
    Object.entries(RULES)
      .filter(([key]) => key !== MISSING)
      .map(([key, { value }]) => [key, value]),
  ) as Settings;

/**
 * Falls back to the default, so the unset national transfer delay reads as 30. The `??` keeps a
 * stored 0, a permitted value for several settings.
 */
export const settingOf = <Name extends Key>({ settings: known }: Store, key: Name) =>
  known[key] ?? RULES[key].value;

/**
 * Sends the stored value without the fallback of `settingOf`. The date and name are null for a
 * setting that was never changed.
 */
function settingRecord(store: Store, key: Key): AdminSetting {
  const change = store.settingChanges.get(key);
  const { value: usual, label, description, min, max } = RULES[key];
  return {
    key_name: key,
    label,
    description,
    type: typeof usual === 'string' ? 'csv' : 'number',
    value: store.settings[key],
    min_value: min,
    max_value: max,
    updated_at: change?.updated_at ?? null,
    updated_by_name: (change && accountById(store, change.adminId)?.name) ?? null,
  };
}

/**
 * Reads typed text into a value that may be stored, or null if it is not allowed.
 */
function valueOf(key: Key, text: string): number | string | null {
  const { value: usual, min, max } = RULES[key];
  if (typeof usual === 'string') {
    const days = text.split(',').map((day) => day.trim());
    // Each part needs one or two digits: "3, 1" is stored as "3,1", while "3,,1", "100" and an
    // empty text are refused.
    return days.every((day) => /^\d{1,2}$/.test(day)) ? days.join(',') : null;
  }
  // `Number('')` is 0, which would pass for settings whose minimum is 0, so blank text is made NaN
  // and refused.
  const value = text.trim() === '' ? NaN : Number(text);
  // A null bound is replaced by the value itself, which makes that comparison true. For
  // `borrow_limit`, 20 passes, while 21 and 2.5 give null.
  return Number.isInteger(value) && value >= (min ?? value) && value <= (max ?? value)
    ? value
    : null;
}

export const settings = new Hono<MemberEnv>();
settings.use(superAdminsOnly);

settings.get('/', (c) => {
  const { store } = c.var;
  // Lists the keys present in the store, not those of `RULES`: the setting without a value appears
  // once it has been saved or reset.
  const keys = Object.keys(store.settings) as Key[];
  return ok(
    c,
    keys.map((key) => settingRecord(store, key)),
  );
});

/**
 * Checks nothing itself, so callers must pass a known key and an allowed value. It keeps the
 * value, the record of who changed it and the log in step.
 */
function changeSetting(
  c: Context<MemberEnv>,
  action: string,
  key: Key,
  value: number | string,
): void {
  const { store, member } = c.var;
  Object.assign(store.settings, { [key]: value });
  store.settingChanges.set(key, { updated_at: new Date().toISOString(), adminId: member.id });
  logAction(c, action, key);
}

settings.patch('/:key', async (c) => {
  const key = c.req.param('key');
  if (!isKey(key)) return refuse(c, 404, 'Paramètre inconnu.');
  const value = valueOf(key, (await readTexts(c, 'value')).value);
  if (value === null) return refuse(c, 400, 'Valeur non autorisée pour ce paramètre.');
  const { borrow_duration_min: least, borrow_duration_max: most } = c.var.store.settings;
  // The default duration must also fit the current shortest and longest ones. With the seeded 3
  // and 30, a default of 45 passes its own bounds of 1 to 90 but is refused here.
  if (key === 'borrow_duration_default' && (Number(value) < least || Number(value) > most)) {
    return refuse(c, 400, `Choisissez entre ${least} et ${most} jours, les durées permises.`);
  }
  changeSetting(c, 'update_setting', key, value);
  return ok(c, undefined, { message: 'Paramètre enregistré.' });
});

settings.post('/reset/:key', (c) => {
  const key = c.req.param('key');
  if (!isKey(key)) return refuse(c, 404, 'Paramètre inconnu.');
  // A reset counts as a change: it stores the default with a new date and name, and gives a value
  // to a setting that had none.
  changeSetting(c, 'reset_setting', key, RULES[key].value);
  return ok(c, undefined, { message: 'Valeur par défaut rétablie.' });
});
