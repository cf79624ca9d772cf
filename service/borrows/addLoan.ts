/*
 * Writes loans and reservations into the shared store. A direct request and a reservation whose
 * turn has come both end in the same function, which fills in the defaults and pushes the loan.
 * The converted reservation stays in its own list and only changes status.
 */
import { randomUUID } from 'node:crypto';

import type { Copy, Title } from '../books/books';
import { loanDays } from '../members/accounts';
import type { Account } from '../members/members';
import { markSettled } from '../notifications/notify';
import { type Store, newId } from '../store';
import type { Loan, Reservation } from './borrows';

type Request = Pick<Loan, 'borrowerId' | 'due_days'> & Partial<Loan>;

/** Adds a loan. It is a request, unless `request` gives it another status. */
export function addLoan(store: Store, copy: Copy, request: Request): Loan {
  // `request` is spread last, so any status or date it carries replaces the default above it.
  const loan: Loan = {
    id: newId(store),
    uuid: randomUUID(),
    copyId: copy.id,
    status: 'pending',
    is_retroactive: false,
    created_at: new Date().toISOString(),
    due_date: null,
    returned_at: null,
    ...request,
  };
  store.loans.push(loan);
  return loan;
}

/** Turns a reservation into a request of the same rank, when the member's turn has come. */
export function convertReservation(store: Store, reservation: Reservation, copy: Copy): Loan {
  // Handing on the old `created_at` overrides the new loan's default date, which preserves the
  // rank.
  const { memberId, created_at } = reservation;
  reservation.status = 'converted';
  markSettled(store, /^reservation/, [reservation.bookUuid], memberId);
  const due_days = loanDays(store).usual;
  return addLoan(store, copy, { borrowerId: memberId, due_days, isKept: true, created_at });
}

/**
 * The reservation names a title, not a copy: `copyId` starts as null.
 */
export function reserve(store: Store, member: Account, title: Title): void {
  store.reservations.push({
    id: newId(store),
    uuid: randomUUID(),
    bookUuid: title.uuid,
    memberId: member.id,
    status: 'waiting',
    copyId: null,
    expires_at: null,
    created_at: new Date().toISOString(),
  });
}
