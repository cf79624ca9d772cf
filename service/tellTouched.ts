import { createMiddleware } from 'hono/factory';

import type { Subject } from '../src/api/changes';
import { isOpen } from './books/catalogue';
import type { Env } from './http';
import { lendersAt } from './lending/lendersAt';
import { isAdmin } from './members/accounts';
import type { Account } from './members/members';
import type { Store } from './store';

/** What is lent, asked for and kept of a title: one text each, so that two moments can be compared. */
function circulation({ copies, loans, reservations }: Store): Map<string, string> {
  const titleOf = new Map(copies.map(({ id, bookUuid }) => [id, bookUuid]));
  const facts = new Map<string, string>();
  const add = (title: string | undefined, ...fact: unknown[]) =>
    title && facts.set(title, `${facts.get(title) ?? ''}${JSON.stringify(fact)}`);
  copies.forEach((copy) => add(copy.bookUuid, copy.id, copy.place, copy.withdrawal_status));
  loans
    .filter(isOpen)
    .forEach((loan) => add(titleOf.get(loan.copyId), loan.uuid, loan.status, loan.due_date));
  reservations.forEach((row) => add(row.bookUuid, row.uuid, row.status));
  return facts;
}

/** Who reads one of the titles, waits for it or keeps a copy. */
function membersAround(store: Store, titles: Set<string>): Account[] {
  const copies = store.copies.filter(({ bookUuid }) => titles.has(bookUuid));
  const copyIds = new Set(copies.map(({ id }) => id));
  const ids = new Set([
    ...store.loans.filter((loan) => isOpen(loan) && copyIds.has(loan.copyId)).map((loan) => loan.borrowerId),
    ...store.reservations
      .filter(({ bookUuid, status }) => titles.has(bookUuid) && ['waiting', 'confirmed'].includes(status))
      .map(({ memberId }) => memberId),
    ...copies.flatMap(({ place }) => lendersAt(store, place)).map(({ id }) => id),
  ]);
  return store.accounts.filter(({ id }) => ids.has(id));
}

/** What administrators look after together. */
const ADMINISTERED: Subject[] = ['members', 'requests', 'loans', 'copies', 'transfers', 'challenges'];

/**
 * After a change, pages that show it may be open on the phones of members who get no notification: the
 * reader of a book that somebody now waits for, the others in its queue, an administrator's colleagues.
 */
export const tellTouched = createMiddleware<Env & { Variables: { member?: Account } }>(
  async (c, next) => {
    if (c.req.method === 'GET') return next();
    const { store } = c.var;
    const before = circulation(store);
    const { length: notified } = store.notifications;
    const { length: logged } = store.adminLog;
    await next();

    const now = circulation(store);
    const titles = new Set([...now.keys()].filter((title) => now.get(title) !== before.get(title)));
    const informed = new Set(store.notifications.slice(notified).map(({ accountId }) => accountId));
    const tell = (members: Account[], subjects: Subject[]) =>
      members
        .filter((member) => member !== c.var.member && !informed.has(member.id))
        .forEach(({ uuid }) => store.channel.emitTo(uuid, 'records_changed', { subjects }));
    if (titles.size > 0) tell(membersAround(store, titles), ['loans', 'copies']);
    if (store.adminLog.length > logged) tell(store.accounts.filter(isAdmin), ADMINISTERED);
  },
);
