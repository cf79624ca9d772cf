/*
 * Supplies the demo's first secrets and a log of past administrators' actions. The secrets cover
 * the cases that the pages show: required or not, secret or readable, with and without a value.
 * The log is drawn with `chance` and `pick`, so its actions are the same at each start while its
 * dates follow the clock.
 */
import type { AdminSecret } from '../../src/api/secrets';
import { chance, daysAgo, pick } from '../demoValues';
import type { LoggedAction } from './adminLog';

/**
 * `has_value` is left out because it is worked out from `value` when a record is sent; storing
 * both would let them disagree.
 */
export type StoredSecret = Omit<AdminSecret, 'has_value'> & { value: string | null };

/** Made up: they open nothing. */
export const seedSecrets = (): StoredSecret[] => [
  {
    key_name: 'SMS_API_KEY',
    label: 'Clé SMS',
    description: "Envoie les codes d'inscription et de mot de passe.",
    category: 'sms',
    is_required: 1,
    is_secret: 1,
    value: 'demo-sms-4f7a19c2',
    updated_at: daysAgo(40),
  },
  {
    key_name: 'SMS_SENDER',
    label: 'Expéditeur des SMS',
    category: 'sms',
    is_required: 0,
    is_secret: 0,
    value: 'TEZI',
    updated_at: daysAgo(200),
  },
  {
    key_name: 'SMTP_PASSWORD',
    label: 'Mot de passe SMTP',
    description: 'Sans lui, aucun email ne part.',
    category: 'email',
    is_required: 1,
    is_secret: 1,
    value: null,
    updated_at: null,
  },
  {
    key_name: 'MAP_TILES_KEY',
    label: 'Clé des fonds de carte',
    category: 'map',
    is_required: 0,
    is_secret: 1,
    value: 'demo-map',
    updated_at: daysAgo(12),
  },
];

const ACTIONS: [action: string, target: string][] = [
  ['approve_member', 'Fara Ralambo'],
  ['extend_borrow', 'Les Misérables'],
  ['update_depot', 'Café des Jacarandas'],
  ['suspend_member', 'Kanto Ratsimihetry'],
  ['view_secret', 'SMS_API_KEY'],
  ['reminder_send', 'Bakoly Andrianjafy'],
  ['book_create', 'Fables'],
  ['reset_setting', 'borrow_limit'],
  ['event_create', 'Café lecture'],
  ['reject_member', 'Faly Ranaivomanana'],
  // An action that the app has no words for.
  ['archive_newsletter', ''],
];
const ROWS = 65;

export const seedLog = (): LoggedAction[] =>
  Array.from({ length: ROWS }, (_, index) => {
    // The last number sets the draws apart: 71 for the action, 72 for the administrator, 73 for
    // the address. With a shared number, one row's three choices would depend on each other.
    const [action, target] = pick(ACTIONS, index, 71);
    // Rows run from oldest to newest, the order in which `logAction` appends: the first is 0.4 ×
    // 65 = 26 days old, the last 0.4 days. An empty target becomes null.
    return {
      id: index + 1,
      action,
      adminId: chance(index, 72) < 0.7 ? 5 : 6,
      target_key: target || null,
      ip_address: chance(index, 73) < 0.8 ? '41.188.12.7' : null,
      created_at: daysAgo(0.4 * (ROWS - index)),
    };
  });
