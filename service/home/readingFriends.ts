import { showsProfileTo, statusBetween } from '../friends/friendship';
import type { Account } from '../members/members';
import { preferencesOf } from '../preferences/preferencesOf';
import type { Store } from '../store';

/** The friends of whose reading the home tab may tell. */
export const readingFriends = (store: Store, member: Account): Account[] =>
  store.accounts.filter(
    (account) =>
      account.status === 'active' &&
      statusBetween(store, member, account) === 'accepted' &&
      showsProfileTo(store, account, member) &&
      preferencesOf(store, account).privacy_show_reading_history,
  );
