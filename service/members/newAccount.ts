import type { Account } from './members';

/**
 * Contributors may go by a pseudonym. Their account's `name` then gives the pseudonym, so that no answer tells the
 * real name by mistake; `realName` is for the member and the administrators.
 */
export function newAccount(row: Omit<Account, 'realName'>): Account {
  const account = { ...row, realName: row.name };
  return Object.defineProperty(account, 'name', {
    get: () => (account.is_contributor && account.pseudo) || account.realName,
  });
}
