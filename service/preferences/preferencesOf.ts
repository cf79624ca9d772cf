import type { Preferences } from '../../src/api/preferences';
import { DEFAULT_PREFERENCES } from '../../src/utils/defaultPreferences';
import type { Account } from '../members/members';
import type { Store } from '../store';

/** What holds for a member: their own choices, and the association's for the rest. */
export const preferencesOf = (store: Store, { id }: Pick<Account, 'id'>): Preferences => ({
  ...DEFAULT_PREFERENCES,
  ...store.preferences.get(id),
});

/** For those who meet the member for a book, when the member lets them know it. */
export const addressOf = (store: Store, account: Account): string | null =>
  (preferencesOf(store, account).privacy_show_address && account.address) || null;
