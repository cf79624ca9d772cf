import { hashPassword } from './passwords';
import { seedAccounts } from './seed/accounts';
import { seedCatalogRequests } from './seed/catalogRequests';
import { seedCirculation } from './seed/circulation';
import { seedCopies } from './seed/copies';
import { seedFlags } from './seed/flags';
import { seedMoves } from './seed/journey';
import { seedPastLoans, seedWishes } from './seed/loans';
import { seedNotifications } from './seed/notifications';
import { seedReadingDays } from './seed/readingDays';
import { seedOrganization, seedRelayPoints } from './seed/relayPoints';
import { seedReviews } from './seed/reviews';
import { seedSearchMisses } from './seed/searchMisses';
import { seedFriendships, seedMessages } from './seed/social';
import { seedTitles } from './seed/titles';
import type { Tables } from './tables';

export const DEMO_PASSWORD = 'demo-1234';

// Hashed once for all accounts: tests take a fresh store each.
const demoHash = hashPassword(DEMO_PASSWORD);

/** What the service knows when it starts. Times are counted back from now. */
export function seed(): Tables {
  const accounts = seedAccounts();
  const titles = seedTitles();
  const copies = seedCopies(titles);
  const past = seedPastLoans(titles, copies);
  const { loans, ...circulation } = seedCirculation(titles, copies);
  return {
    lastId: 100_000,
    accounts,
    passwords: new Map(accounts.map(({ id }) => [id, demoHash])),
    sessions: [],
    failedSignIns: new Map(),
    codes: [],
    friendships: seedFriendships(),
    messages: seedMessages(),
    notifications: seedNotifications(accounts, titles),
    organization: seedOrganization(),
    relayPoints: seedRelayPoints(),
    settings: {
      relay_grace_days: 3,
      reservation_confirm_hours: 48,
      qr_handover_hours: 24,
      qr_return_hours: 24,
    },
    titles,
    copies,
    moves: seedMoves(titles, copies),
    loans: [...past, ...loans],
    ...circulation,
    wishes: seedWishes(titles),
    reviews: seedReviews(titles, copies, past),
    searchMisses: seedSearchMisses(),
    catalogRequests: seedCatalogRequests(),
    inventorySessions: [],
    readingDays: seedReadingDays(),
    busyUntil: 0,
    flags: seedFlags(),
    pushTokens: new Map(),
    uploads: new Map(),
  };
}
