/*
 * Builds the view of a title's queue for one member: their rank, an estimated date and a row for
 * each waiting person. The rows come first, because the right to skip the queue is read from them.
 * Everything is computed from the catalogue entry and the store, and nothing is changed.
 */
import type { BookQueue, QueueRow } from '../../src/api/books';
import { DAY } from '../../src/utils/durations';
import { type CatalogueEntry, type Waiting, inCirculation } from '../books/catalogue';
import { accountById, loanDays } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { lendersAt } from './lendersAt';

/**
 * When the member with this rank in the queue gets a copy, if all members before keep theirs for the usual time. Null
 * when every copy is late: nobody knows when they come back.
 */
export function estimatedDate(
  store: Store,
  { copies }: CatalogueEntry,
  rank: number,
): string | null {
  const now = Date.now();
  // One time per copy: now if it is free, its due date if that lies ahead, Infinity if late. An
  // unreadable date gives NaN, fails the comparison and counts as late too.
  const freeFrom = inCirculation(copies).map(({ loan }) => {
    if (!loan) return now;
    const due = Date.parse(loan.due_date ?? '');
    return due > now ? due : Infinity;
  });
  // Each member ahead takes the copy that frees up first. With a usual time of 14 days, copies
  // free on days 0 and 5 and rank 3, the times become 14 and 19, so the answer is day 14.
  for (let turn = 1; turn < rank; turn += 1) {
    const next = Math.min(...freeFrom);
    freeFrom[freeFrom.indexOf(next)] = next + loanDays(store).usual * DAY;
  }
  const soonest = Math.min(...freeFrom);
  return soonest < Infinity ? new Date(soonest).toISOString() : null;
}

/** Contact details of a waiting member are only for the lender of the copy. */
export function queueRows(
  store: Store,
  { copies }: CatalogueEntry,
  queue: Waiting[],
  member: Account,
): QueueRow[] {
  const lent = new Set(
    inCirculation(copies)
      .filter(({ place }) => lendersAt(store, place).includes(member))
      .map(({ id }) => id),
  );
  return queue.map(({ uuid, memberId, copyId, status, expires_at: expiresAt }, index) => {
    const waiting = accountById(store, memberId);
    // Before a copy is assigned, lending any circulating copy is enough; afterwards only that
    // copy's lenders qualify.
    const isLender = copyId === null ? lent.size > 0 : lent.has(copyId);
    return {
      borrow_uuid: uuid,
      queue_position: index + 1,
      status,
      borrower_uuid: waiting?.uuid ?? null,
      borrower_name: waiting?.name ?? null,
      queue_expires_at: expiresAt,
      can_skip: status === 'confirmed' && isLender,
      ...(isLender && {
        borrower_avatar_url: waiting?.avatar_url ?? null,
        borrower_phone: waiting?.phone ?? null,
        borrower_city: waiting?.city ?? null,
      }),
    };
  });
}

export function bookQueue(store: Store, entry: CatalogueEntry, member: Account): BookQueue {
  const { queue, free } = entry;
  // Someone not in the queue gets 0, shown as null, and their date is estimated as if they joined
  // at the end.
  const rank = queue.findIndex(({ memberId }) => memberId === member.id) + 1;
  const rows = queueRows(store, entry, queue, member);
  return {
    totalInQueue: queue.length,
    userPosition: rank || null,
    estimatedDate: estimatedDate(store, entry, rank || queue.length + 1),
    copiesAvailable: free.length,
    canSkipQueue: rows.some((row) => row.can_skip),
    queueMembers: rows,
  };
}
