import { type Context, Hono } from 'hono';

import type { AdminSetting } from '../../src/api/configuration';
import { ok, readTexts, refuse } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, superAdminsOnly } from '../signedIn';
import type { Store } from '../store';
import { logAction } from './adminLog';

interface Rule {
  label: string;
  description?: string;
  value: number;
  min: number | null;
  max: number | null;
}

const rule = (
  value: number,
  label: string,
  min: number | null,
  max: number | null,
  description?: string,
): Rule => ({ value, label, min, max, description });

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
};
type Key = keyof typeof RULES;

export type Settings = Record<Key, number> & {
  /** How many days before the due date members are reminded: "3,1". */
  reminder_days_before: string;
};

export interface SettingChange {
  updated_at: string;
  adminId: number;
}

const isKey = (key: string): key is Key => Object.hasOwn(RULES, key);
const isSetting = (key: string): key is keyof Settings =>
  isKey(key) || key === 'reminder_days_before';
const REMINDERS = '3,1';
/** A setting without a value: the administration's page offers to create it. */
const MISSING = 'transfer_delay_national';

export const seedSettings = (): Settings => ({
  ...(Object.fromEntries(
    Object.entries(RULES)
      .filter(([key]) => key !== MISSING)
      .map(([key, { value }]) => [key, value]),
  ) as Record<Key, number>),
  reminder_days_before: REMINDERS,
});

export const settingOf = ({ settings: known }: Store, key: Key) => known[key] ?? RULES[key].value;

function settingRecord(store: Store, key: keyof Settings): AdminSetting {
  const change = store.settingChanges.get(key);
  const shared = {
    key_name: key,
    value: store.settings[key],
    updated_at: change?.updated_at ?? null,
    updated_by_name: (change && accountById(store, change.adminId)?.name) ?? null,
  };
  if (!isKey(key)) {
    const description = 'Séparés par des virgules.';
    return {
      ...shared,
      label: 'Rappels avant la date de retour (jours)',
      description,
      type: 'csv',
    };
  }
  const { label, description, min, max } = RULES[key];
  return { ...shared, label, description, type: 'number', min_value: min, max_value: max };
}

function valueOf(key: keyof Settings, text: string): number | string | null {
  if (!isKey(key)) {
    const days = text.split(',').map((day) => day.trim());
    return days.every((day) => /^\d{1,2}$/.test(day)) ? days.join(',') : null;
  }
  const { min, max } = RULES[key];
  const value = text.trim() === '' ? NaN : Number(text);
  return Number.isInteger(value) && value >= (min ?? value) && value <= (max ?? value)
    ? value
    : null;
}

export const settings = new Hono<MemberEnv>();
settings.use(superAdminsOnly);

settings.get('/', (c) => {
  const { store } = c.var;
  const keys = Object.keys(store.settings) as (keyof Settings)[];
  return ok(
    c,
    keys.map((key) => settingRecord(store, key)),
  );
});

function changeSetting(
  c: Context<MemberEnv>,
  action: string,
  key: keyof Settings,
  value: number | string,
): void {
  const { store, member } = c.var;
  Object.assign(store.settings, { [key]: value });
  store.settingChanges.set(key, { updated_at: new Date().toISOString(), adminId: member.id });
  logAction(c, action, key);
}

settings.patch('/:key', async (c) => {
  const key = c.req.param('key');
  if (!isSetting(key)) return refuse(c, 404, 'Paramètre inconnu.');
  const value = valueOf(key, (await readTexts(c, 'value')).value);
  if (value === null) return refuse(c, 400, 'Valeur non autorisée pour ce paramètre.');
  const { borrow_duration_min: least, borrow_duration_max: most } = c.var.store.settings;
  if (key === 'borrow_duration_default' && (Number(value) < least || Number(value) > most)) {
    return refuse(c, 400, `Choisissez entre ${least} et ${most} jours, les durées permises.`);
  }
  changeSetting(c, 'update_setting', key, value);
  return ok(c, undefined, { message: 'Paramètre enregistré.' });
});

settings.post('/reset/:key', (c) => {
  const key = c.req.param('key');
  if (!isSetting(key)) return refuse(c, 404, 'Paramètre inconnu.');
  changeSetting(c, 'reset_setting', key, isKey(key) ? RULES[key].value : REMINDERS);
  return ok(c, undefined, { message: 'Valeur par défaut rétablie.' });
});
