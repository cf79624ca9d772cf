/*
 * Takes requests to catalogue a book from submission to decision. A new request is stored as
 * pending and announced to each administrator. Approval finds or creates the title, adds a copy
 * where needed, starts a declared loan and removes the wish behind the request; refusal keeps the
 * wish and reopens it. Both decisions end by notifying the member.
 */
import { randomUUID } from 'node:crypto';

import { LOAN_DAYS } from '../bookQueue';
import { addLoan } from '../lending/addLoan';
import { type Store, accountById, isAdmin, notify } from '../store';
import { addCopies, addTitle, knownTitle } from './addBooks';
import { conditionNamed } from './conditionNamed';
import { outsideFacts } from './outsideFacts';
import type { StoredCatalogRequest } from './tables';

const DAY = 24 * 3600 * 1000;

/**
 * The omitted fields are set on filing, so a caller cannot choose the status.
 */
type NewRequest = Omit<StoredCatalogRequest, 'uuid' | 'status' | 'created_at'>;

/** Puts a book before the administrators. */
export function requestCataloguing(store: Store, request: NewRequest): void {
  store.catalogRequests.push({
    ...request,
    uuid: randomUUID(),
    status: 'pending',
    created_at: new Date().toISOString(),
  });
  const member = accountById(store, request.memberId);
  store.accounts.filter(isAdmin).forEach((admin) =>
    notify(store, admin, {
      type: 'admin',
      title: 'Demande de catalogue',
      body: `${member?.name} propose « ${request.book.title} ».`,
      data: { action: 'catalog_request' },
    }),
  );
}

export function approveRequest(store: Store, request: StoredCatalogRequest): void {
  const { book, loan, memberId } = request;
  const known = knownTitle(store, book);
  // Empty values are left out, so that they cannot overwrite outside facts in the merge below.
  // What the member did give wins: a wish without pages for Moby Dick still gets 736.
  const said = Object.entries(book).filter(([, value]) => value);
  const facts = { ...outsideFacts(book.isbn ?? book.isbn10)?.facts, ...Object.fromEntries(said) };
  const title = known ?? addTitle(store, { ...facts, title: book.title });
  // A wish has no loan and so no condition; its copy gets the default.
  const condition = conditionNamed(loan?.condition_state) ?? 'Bon état';
  // A wish is granted once the association has the book, so there is a copy at the head office.
  if (loan || !store.copies.some(({ bookUuid }) => bookUuid === title.uuid)) {
    // A declared loan brings its own copy even when the title already has some, because the member
    // holds that very book.
    const [copy] = addCopies(store, title, { type: 'unknown' }, condition);
    // The declared loan begins now; where the book goes back to is settled later.
    if (loan && copy) {
      addLoan(store, copy, {
        borrowerId: memberId,
        status: 'active',
        is_retroactive: true,
        original_lender_name: loan.original_lender_name,
        due_days: LOAN_DAYS,
        due_date: new Date(Date.now() + LOAN_DAYS * DAY).toISOString(),
      });
    }
  }
  request.status = 'approved';
  // A declared loan has a null `searchMissId`, which equals no wish's id, so nothing is removed.
  store.searchMisses = store.searchMisses.filter(({ id }) => id !== request.searchMissId);
  tellMember(store, request, {
    type: 'catalog_approved',
    title: 'Catalogage accepté',
    body: `« ${title.title} » est maintenant au catalogue.`,
    data: { bookUuid: title.uuid },
  });
}

export function rejectRequest(
  store: Store,
  request: StoredCatalogRequest,
  reason: string | null,
): void {
  request.status = 'rejected';
  const miss = store.searchMisses.find(({ id }) => id === request.searchMissId);
  // The member may ask again.
  if (miss) Object.assign(miss, { converted: false, status: 'rejected' });
  tellMember(store, request, {
    type: 'catalog_rejected',
    title: 'Catalogage refusé',
    body: `« ${request.book.title} » n'a pas été retenu.${reason ? ` Motif : ${reason}` : ''}`,
  });
}

function tellMember(
  store: Store,
  { memberId }: StoredCatalogRequest,
  notification: Parameters<typeof notify>[2],
): void {
  // A request can outlast its account; the decision then stands without a notification.
  const member = accountById(store, memberId);
  if (member) notify(store, member, notification);
}
