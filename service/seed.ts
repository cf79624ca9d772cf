import { hashPassword } from './passwords';
import { seedAccounts } from './seed/accounts';
import { seedBooks, seedCopies, seedLoans } from './seed/books';
import { seedFlags } from './seed/flags';
import { seedNotifications } from './seed/notifications';
import { seedFriendships, seedMessages } from './seed/social';
import type { Tables } from './tables';

export const DEMO_PASSWORD = 'demo-1234';

// Hashed once for all accounts: tests take a fresh store each.
const demoHash = hashPassword(DEMO_PASSWORD);

/** What the service knows when it starts. Times are counted back from now. */
export function seed(): Tables {
  const accounts = seedAccounts();
  const books = seedBooks();
  return {
    lastId: 1000,
    accounts,
    passwords: new Map(accounts.map(({ id }) => [id, demoHash])),
    sessions: [],
    failedSignIns: new Map(),
    codes: [],
    friendships: seedFriendships(),
    messages: seedMessages(),
    notifications: seedNotifications(accounts, books),
    books,
    copies: seedCopies(),
    loans: seedLoans(),
    flags: seedFlags(),
    pushTokens: new Map(),
    uploads: new Map(),
  };
}
