/*
 * Joins the administration's settings, borrowing pause, secrets and action log into one subject:
 * the tables it starts with and the routes that serve them. The route handlers read and change
 * these tables through the shared store.
 */
import type { Subject } from '../store';
import type { LoggedAction } from './adminLog';
import { logs } from './logs';
import { organization } from './organization';
import { featureSwitches, pause } from './pause';
import { secrets } from './secrets';
import { type StoredSecret, seedLog, seedSecrets } from './seedConfiguration';
import { type SettingChange, type Settings, seedSettings, settings } from './settings';

interface ConfigurationTables {
  settings: Settings;
  /**
   * Changes by key, apart from the values; a setting without an entry is shown as never changed.
   */
  settingChanges: Map<string, SettingChange>;
  /** Why borrowing was last paused, and by whom. The flag "borrows_paused" says whether it is now. */
  pause: { reason: string; adminId: number };
  secrets: StoredSecret[];
  adminLog: LoggedAction[];
}

export const configuration: Subject<ConfigurationTables> = {
  // A function, so that each call builds new objects: handlers change settings and secrets in
  // place, and a shared object would carry those changes into the next seed.
  seed: () => ({
    settings: seedSettings(),
    settingChanges: new Map([['borrow_limit', { updated_at: '2026-03-02T09:00:00Z', adminId: 6 }]]),
    pause: { reason: '', adminId: 0 },
    secrets: seedSecrets(),
    adminLog: seedLog(),
  }),
  routes: [
    ['/api/admin/settings', settings],
    ['/api/admin/borrows', pause],
    ['/api/admin/feature-flags', featureSwitches],
    ['/api/admin/logs', logs],
    ['/api/admin/secrets', secrets],
    ['/api/organization', organization],
  ],
};
