import { createMiddleware } from 'hono/factory';

import type { Subject } from '../src/api/client/changes';
import { changedBy, isPartOf } from '../src/api/client/news';
import { isOpen } from './books/catalogue';
import { lendersAt } from './borrows/lendersAt';
import { sessionOf } from './auth/sessions';
import type { Env } from './http';
import { isAdmin } from './members/accounts';
import type { Account } from './members/members';
import { tokenIn } from './signedIn';
import type { Store } from './store';

function transfersIn({ copyTransfers, relayBatches, relayTransfers }: Store) {
  const betweenRelays = [
    ...relayBatches,
    ...relayTransfers.map(({ copyId, ...transfer }) => ({ ...transfer, copyIds: [copyId] })),
  ];
  return [
    ...copyTransfers,
    ...betweenRelays.map(({ toId, ...transfer }) => {
      return { ...transfer, to: { type: 'depot' as const, id: toId } };
    }),
  ];
}

/**
 * For each title, a text with the state of its copies, loans, queue and transfers: it differs after a
 * change.
 */
function circulation(store: Store): Map<string, string> {
  const { copies, loans, reservations, handoverCodes } = store;
  const titleOf = new Map(copies.map(({ id, bookUuid }) => [id, bookUuid]));
  const facts = new Map<string, string>();
  const add = (title: string | undefined, ...fact: unknown[]) =>
    title && facts.set(title, `${facts.get(title) ?? ''}${JSON.stringify(fact)}`);
  copies.forEach((copy) => add(copy.bookUuid, copy.id, copy.place, copy.withdrawal_status));
  loans
    .filter(isOpen)
    .forEach((loan) => add(titleOf.get(loan.copyId), loan.uuid, loan.status, loan.due_date));
  reservations.forEach((row) => add(row.bookUuid, row.uuid, row.status));
  // A book with a code for its return is on its way back.
  handoverCodes
    .filter(({ returnTo }) => returnTo)
    .forEach(({ copyId, token }) => add(titleOf.get(copyId), token));
  for (const { uuid, status, copyIds } of transfersIn(store)) {
    copyIds.forEach((copyId) => add(titleOf.get(copyId), uuid, status));
  }
  return facts;
}

/**
 * For each title, the members who have it on loan or wait for it, the places of its copies, and those where
 * they are going.
 */
function ties(store: Store) {
  const { copies, loans, reservations } = store;
  const titleOf = new Map(copies.map(({ id, bookUuid }) => [id, bookUuid]));
  return [
    ...loans
      .filter(isOpen)
      .map((loan) => ({ title: titleOf.get(loan.copyId), id: loan.borrowerId })),
    ...reservations
      .filter(({ status }) => ['waiting', 'confirmed'].includes(status))
      .map(({ bookUuid, memberId }) => ({ title: bookUuid, id: memberId })),
    ...copies.map(({ bookUuid, place }) => ({ title: bookUuid, place })),
    ...transfersIn(store)
      .filter(({ status }) => ['open', 'pending', 'accepted'].includes(status))
      .flatMap(({ copyIds, to }) => copyIds.map((id) => ({ title: titleOf.get(id), place: to }))),
  ];
}

function membersAmong(store: Store, tied: ReturnType<typeof ties>): Account[] {
  const ids = new Set(
    tied.flatMap((tie) => ('id' in tie ? tie.id : lendersAt(store, tie.place).map(({ id }) => id))),
  );
  return store.accounts.filter(({ id }) => ids.has(id));
}

interface SharedRecord {
  subject: Subject;
  /** It differs after a change. */
  state: string;
  /** The account ids of those who may have the record in front. */
  memberIds: number[];
}

/**
 * Events, friends' challenges, salons and members. Messages and polls of a salon have real-time events of
 * their own.
 */
function sharedRecords(store: Store): SharedRecord[] {
  const { accounts, loans, salonQuotes, salonRatings, salonDates } = store;
  const everyone = accounts.map(({ id }) => id);
  const events = store.events.map((event): SharedRecord => {
    return { subject: `events ${event.uuid}`, state: JSON.stringify(event), memberIds: everyone };
  });
  const challenges = store.challenges.map((challenge): SharedRecord => {
    const memberIds = challenge.participants.map(({ memberId }) => memberId);
    const read = loans.filter(
      ({ borrowerId, status }) => status === 'returned' && memberIds.includes(borrowerId),
    );
    const state = JSON.stringify([challenge, read.length]);
    return { subject: `challenges ${challenge.uuid}`, state, memberIds };
  });
  const salons = store.salons.map((salon): SharedRecord => {
    const { uuid, roles, name, theme, description, book, tags, isPrivate, isArchived } = salon;
    const added = [salonQuotes, salonRatings, salonDates].map((rows: { salonUuid: string }[]) =>
      rows.filter(({ salonUuid }) => salonUuid === uuid),
    );
    const facts = [...roles, name, theme, description, book, tags, isPrivate, isArchived, added];
    return { subject: `salons ${uuid}`, state: JSON.stringify(facts), memberIds: everyone };
  });
  const members = accounts.map(({ uuid, status }): SharedRecord => {
    return { subject: `members ${uuid}`, state: String(status), memberIds: everyone };
  });
  return [...events, ...challenges, ...salons, ...members];
}

/** Changed records in their old and their new state: members who have left one hear of it too. */
function changedBetween(before: SharedRecord[], now: SharedRecord[]): SharedRecord[] {
  const keyOf = ({ subject, state }: SharedRecord) => subject + state;
  const [old, latest] = [before, now].map((records) => new Set(records.map(keyOf)));
  return [
    ...before.filter((record) => !latest?.has(keyOf(record))),
    ...now.filter((record) => !old?.has(keyOf(record))),
  ];
}

const ADMINISTERED: Subject[] = [
  'members',
  'requests',
  'loans',
  'copies',
  'transfers',
  'challenges',
];

/** After each change, tells all other phones to reload what they show of it. */
export const tellTouched = createMiddleware<Env & { Variables: { member?: Account } }>(
  async (c, next) => {
    if (c.req.method === 'GET') return next();
    const { store } = c.var;
    const before = circulation(store);
    const tiesBefore = ties(store);
    const sharedBefore = sharedRecords(store);
    const { length: notified } = store.notifications;
    const { length: logged } = store.adminLog;
    await next();

    const news = new Map<Account, Set<Subject>>();
    const tell = (members: Account[], ...subjects: Subject[]) =>
      members.forEach((member) => {
        news.set(member, new Set([...(news.get(member) ?? []), ...subjects]));
      });
    const now = circulation(store);
    const titles = new Set([...now.keys()].filter((title) => now.get(title) !== before.get(title)));
    titles.forEach((title) => tell(store.accounts, `circulation ${title}`));
    // With those from before the change: a member who brought a book back has no more to do with it.
    const touched = [...tiesBefore, ...ties(store)].filter(
      ({ title }) => title && titles.has(title),
    );
    tell(membersAmong(store, touched), 'loans', 'copies', 'transfers');
    if (titles.size > 0) tell(store.accounts.filter(isAdmin), 'loans');
    for (const { subject, memberIds } of changedBetween(sharedBefore, sharedRecords(store))) {
      tell(
        store.accounts.filter(({ id }) => memberIds.includes(id)),
        subject,
      );
    }
    if (store.adminLog.length > logged) tell(store.accounts.filter(isAdmin), ...ADMINISTERED);

    // Phones reload by a notification too: they are told the rest.
    const sent = store.notifications.slice(notified);
    const isKnown = (id: number, subject: Subject) =>
      sent.some(
        ({ accountId, type }) =>
          accountId === id && (changedBy(type)?.some((kind) => isPartOf(subject, kind)) ?? true),
      );
    const sender = sessionOf(store, tokenIn(c.req.header('authorization')));
    for (const [{ id, uuid }, subjects] of news) {
      const unknown = [...subjects].filter((subject) => !isKnown(id, subject));
      if (unknown.length === 0) continue;
      store.channel.emitTo(uuid, 'records_changed', { subjects: unknown }, sender);
    }
  },
);
