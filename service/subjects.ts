/*
 * Lists the service's subjects in order and builds the store from that list. Each `seed` gets the
 * store with the tables of the subjects before it, and what it returns is merged in. A new store
 * begins with a channel that reaches nobody; a reset keeps the store object and its channel and
 * fills the tables again.
 */
import { adminBorrows } from './adminBorrows/adminBorrows';
import { adminMembers } from './adminMembers/adminMembers';
import { auth } from './auth/auth';
import { books } from './books/books';
import { borrows } from './borrows/borrows';
import { cataloguing } from './cataloguing/cataloguing';
import { configuration } from './configuration/configuration';
import { events } from './events/events';
import { featureFlags } from './featureFlags/featureFlags';
import { followUp } from './followUp/followUp';
import { friends } from './friends/friends';
import { games } from './games/games';
import { home } from './home/home';
import { livingBooks } from './livingBooks/livingBooks';
import { map } from './map/map';
import { members } from './members/members';
import { messages } from './messages/messages';
import { notifications } from './notifications/notifications';
import { preferences } from './preferences/preferences';
import { reading } from './reading/reading';
import { relayPoints } from './relayPoints/relayPoints';
import { reminders } from './reminders/reminders';
import { reviews } from './reviews/reviews';
import { rewards } from './rewards/rewards';
import { salons } from './salons/salons';
import type { Store } from './store';
import { testers } from './testers/testers';
import { transfers } from './transfers/transfers';
import { uploads } from './uploads/uploads';

/**
 * All subjects of the service, a folder each. Tables are filled and paths are tried in this order, so a subject
 * stands after those whose tables it needs.
 */
export const SUBJECTS = [
  members,
  auth,
  preferences,
  relayPoints,
  map,
  books,
  borrows,
  reviews,
  notifications,
  friends,
  messages,
  salons,
  events,
  livingBooks,
  cataloguing,
  transfers,
  adminBorrows,
  followUp,
  games,
  reading,
  rewards,
  home,
  featureFlags,
  configuration,
  adminMembers,
  testers,
  reminders,
  uploads,
] as const;

function fill(store: Store): void {
  // Set before any `seed` runs, so a key that one takes from `newId` begins at 100,001 too.
  store.lastId = 100_000;
  // A subject without `seed` gives undefined, which `Object.assign` skips.
  SUBJECTS.forEach((subject) => Object.assign(store, subject.seed?.(store)));
}

export function freshStore(): Store {
  // Without a server to attach a channel to, nobody is connected.
  const channel = {
    emitTo: () => {},
    emitToSalon: () => {},
    isOnline: () => false,
    close: () => {},
  };
  // The cast covers the time until `fill` is done, when tables are still absent.
  const store = { channel } as unknown as Store;
  fill(store);
  return store;
}

/**
 * Works in place, so a running server that holds this store goes on with the new tables.
 */
export function resetStore(store: Store): void {
  // Comes before the filling, while the store still lists the old sessions.
  store.sessions.forEach((session) => store.channel.close(session));
  fill(store);
}
