import { Hono } from 'hono';

import type { PrepSheet } from '../../src/api/transfers';
import { catalogue, isAsked } from '../books/catalogue';
import { estimatedDate } from '../borrows/bookQueue';
import { liveCode } from '../borrows/handoverCodes';
import { ok, refuse } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import { isOnItsWay } from './copiesUnderWay';
import { titlesIn } from './relayBatches';

/** Requests and batches to prepare at the member's own relay point. */
export const prepSheet = new Hono<MemberEnv>();

prepSheet.get('/me/prep-sheet', membersOnly, (c) => {
  const { store, member } = c.var;
  const point = store.relayPoints.find(({ member_id: managerId }) => managerId === member.id);
  if (!point) return refuse(c, 404, 'Aucun point relais ne vous est rattaché.');
  const isHere = (copyId: number) =>
    store.copies.some(
      ({ id, place }) => id === copyId && place.type === 'depot' && place.id === point.id,
    );

  const requests = catalogue(store).flatMap((entry) =>
    store.loans
      .filter((loan) => isAsked(loan) && isHere(loan.copyId))
      .flatMap((loan) => {
        const copy = entry.copies.find(({ id }) => id === loan.copyId);
        const rank = entry.queue.findIndex(({ uuid }) => uuid === loan.uuid) + 1;
        // Suspended members have no place in the queue, and cannot take the book.
        if (!copy || copy.loan || !rank) return [];
        const borrower = accountById(store, loan.borrowerId);
        // Asking for the code that the borrower scans counts as accepting the request.
        const code = liveCode(store, copy.id);
        const isBegun = code?.loanId === loan.id;
        return {
          borrow_uuid: loan.uuid,
          borrow_status: isBegun || loan.status === 'accepted' ? 'accepted' : 'pending',
          requested_at: loan.created_at,
          accepted_at: isBegun ? code.issued_at : null,
          title: entry.title.title,
          author: entry.title.author ?? '',
          borrower_name: borrower?.name ?? '',
          borrower_phone: borrower?.phone ?? null,
          queue_position: rank,
          estimated_available_date: estimatedDate(store, entry, rank),
          condition_state: copy.condition_state,
        };
      }),
  );
  const batches = store.relayBatches.filter(
    (batch) => batch.fromId === point.id && isOnItsWay(batch),
  );
  return ok<PrepSheet>(c, {
    depot: point,
    to_prepare: requests.sort((a, b) => a.requested_at.localeCompare(b.requested_at)),
    to_send: batches.map((batch) => {
      const to = store.relayPoints.find(({ id }) => id === batch.toId);
      return {
        uuid: batch.uuid,
        to_depot_name: to?.name ?? '',
        to_depot_address: to?.address,
        status: batch.status,
        item_count: batch.copyIds.length,
        transfer_type: batch.transfer_type,
        books: titlesIn(store, batch.copyIds).map((title) => ({ title })),
      };
    }),
  });
});
