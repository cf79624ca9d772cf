import { type Context, Hono } from 'hono';

import type { CatalogRequest } from '../../src/api/catalogRequests';
import { approveRequest, rejectRequest } from '../cataloguing/requests';
import type { StoredCatalogRequest } from '../cataloguing/tables';
import { ok, okPage, readBody, refuse, textOrNull } from '../http';
import { type MemberEnv, adminsOnly } from '../signedIn';
import { type Store, accountById } from '../store';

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
    userName: member?.name ?? null,
    userEmail: member?.email ?? null,
    retroactive_loan_data: loan,
  };
}

const pending = (store: Store) =>
  store.catalogRequests.filter(({ status }) => status === 'pending');

const requestOf = (c: Context<MemberEnv>) =>
  pending(c.var.store).find(({ uuid }) => uuid === c.req.param('uuid'));

const SETTLED = 'Cette demande est déjà traitée.';

/** The administrators' queue of books to add; what is settled leaves it. */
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
  return ok(c);
});

catalogRequests.post('/:uuid/reject', async (c) => {
  const request = requestOf(c);
  if (!request) return refuse(c, 409, SETTLED);
  const { reason } = await readBody(c);
  rejectRequest(c.var.store, request, textOrNull(reason));
  return ok(c);
});
