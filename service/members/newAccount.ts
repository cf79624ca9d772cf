import type { Account } from './members';

/**
 * Contributors may go by a name that they have chosen. An account's `name` gives that one, so that no answer tells
 * the real one by mistake; `realName` is for themselves and the administrators.
 */
export function newAccount(row: Omit<Account, 'realName'>): Account {
  const account = { ...row, realName: row.name };
  return Object.defineProperty(account, 'name', {
    get: () => (account.is_contributor && account.pseudo) || account.realName,
  });
}
