import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { CatalogRequest } from '../../src/api/catalogRequests';
import { formatDate } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import { addLoan } from '../borrows/addLoan';
import { logAction } from '../configuration/adminLog';
import { ok, okPage, readBody, refuse, textOrNull } from '../http';
import { accountById, isAdmin, loanDays } from '../members/accounts';
import { notify } from '../notifications/notify';
import { earnExperience } from '../rewards/earn';
import { type MemberEnv, adminsOnly } from '../signedIn';
import type { Store } from '../store';
import { addCopies, addTitle, knownTitle } from './addTitle';
import { conditionNamed } from './bookFields';
import type { StoredCatalogRequest } from './cataloguing';
import { outsideFacts } from './outsideBooks';

type NewRequest = Omit<StoredCatalogRequest, 'uuid' | 'status' | 'created_at'>;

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

function approveRequest(store: Store, request: StoredCatalogRequest): void {
  const { book, loan, memberId } = request;
  const known = knownTitle(store, book);
  const said = Object.entries(book).filter(([, value]) => value);
  const facts = { ...outsideFacts(book.isbn ?? book.isbn10)?.facts, ...Object.fromEntries(said) };
  const title = known ?? addTitle(store, { ...facts, title: book.title });
  const condition = conditionNamed(loan?.condition_state) ?? 'Bon état';
  let dueText = '';
  // A wish is granted once the association has the book, so there is a copy at the head office.
  if (loan || !store.copies.some(({ bookUuid }) => bookUuid === title.uuid)) {
    const [copy] = addCopies(store, title, { type: 'unknown' }, condition);
    // The declared loan begins now. Where the book goes afterwards is decided later.
    if (loan && copy) {
      const days = loanDays(store).usual;
      const due = new Date(Date.now() + days * DAY);
      dueText = ` À rendre le ${formatDate(due, { weekday: undefined })}.`;
      const running = addLoan(store, copy, {
        borrowerId: memberId,
        status: 'active',
        is_retroactive: true,
        original_lender_name: loan.original_lender_name,
        due_days: days,
        due_date: due.toISOString(),
      });
      earnExperience(store, running);
    }
  }
  request.status = 'approved';
  store.searchMisses = store.searchMisses.filter(({ id }) => id !== request.searchMissId);
  tellMember(store, request, {
    type: 'catalog_approved',
    title: 'Catalogage accepté',
    body: `« ${title.title} » est maintenant au catalogue.${dueText}`,
    data: { bookUuid: title.uuid },
  });
}

function rejectRequest(store: Store, request: StoredCatalogRequest, reason: string | null): void {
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
  const member = accountById(store, memberId);
  if (member) notify(store, member, notification);
}

function toSend(store: Store, request: StoredCatalogRequest): CatalogRequest {
  const { uuid, source, book, loan, notes, memberId } = request;
  const member = accountById(store, memberId);
  return {
    uuid,
    source,
    title: book.title,
    isbn: book.isbn ?? book.isbn10 ?? null,
    author: book.author,
    publisher: book.publisher,
    published_year: book.published_year,
    description: book.description,
    notes,
    userName: member?.realName ?? null,
    userEmail: member?.email ?? null,
    retroactive_loan_data: loan,
  };
}

const pending = (store: Store) =>
  store.catalogRequests.filter(({ status }) => status === 'pending');

const requestOf = (c: Context<MemberEnv>) =>
  pending(c.var.store).find(({ uuid }) => uuid === c.req.param('uuid'));

const SETTLED = 'Cette demande est déjà traitée.';

export const catalogRequests = new Hono<MemberEnv>();
catalogRequests.use(adminsOnly);

catalogRequests.get('/', (c) =>
  okPage(
    c,
    pending(c.var.store).map((request) => toSend(c.var.store, request)),
  ),
);

catalogRequests.post('/:uuid/approve', (c) => {
  const request = requestOf(c);
  if (!request) return refuse(c, 409, SETTLED);
  approveRequest(c.var.store, request);
  logAction(c, 'catalog_request_approve', request.book.title);
  return ok(c);
});

catalogRequests.post('/:uuid/reject', async (c) => {
  const request = requestOf(c);
  if (!request) return refuse(c, 409, SETTLED);
  const { reason } = await readBody(c);
  rejectRequest(c.var.store, request, textOrNull(reason));
  logAction(c, 'catalog_request_reject', request.book.title);
  return ok(c);
});
