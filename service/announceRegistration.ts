/*
 * Sends one notification to each administrator about a new registration, with the newcomer's uuid
 * in its data to tell which account it concerns.
 */
import { type Store, isAdmin, notify } from './store';
import type { Account } from './tables';

/** Tells the administrators that an inscription waits for them. */
export function announceRegistration(store: Store, account: Account, title: string): void {
  store.accounts.filter(isAdmin).forEach((admin) =>
    notify(store, admin, {
      type: 'admin',
      title,
      body: `${account.name} attend la validation de son inscription.`,
      data: { action: 'admin_validation', userUuid: account.uuid },
    }),
  );
}
