import type { Preferences } from '../../src/api/preferences';
import { DEFAULT_PREFERENCES } from '../../src/utils/defaultPreferences';
import type { Account } from '../members/members';
import type { Store } from '../store';

export const preferencesOf = (store: Store, { id }: Pick<Account, 'id'>): Preferences => ({
  ...DEFAULT_PREFERENCES,
  ...store.preferences.get(id),
});

/** A member's address for those who meet them for a book. Null when the member hides it. */
export const addressOf = (store: Store, account: Account): string | null =>
  (preferencesOf(store, account).privacy_show_address && account.address) || null;
