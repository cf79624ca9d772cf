/*
 * Lets members declare a book they borrowed outside the app, and claim a book that another member
 * holds. A declaration only files a catalogue request: the title, copy and loan come into being
 * when an administrator approves it. A claim takes effect at once, as a reservation and a
 * notification to the borrower.
 */
import { Hono } from 'hono';

import { entryOf } from '../books/catalogue';
import { reserve } from '../borrows/addLoan';
import { claimableCopy } from '../borrows/borrowRefusal';
import { ok, readBody, refuse, textOrNull } from '../http';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import { ownFile, receiveFile } from '../uploads/uploads';
import { conditionNamed, isbnFields } from './bookFields';
import { requestCataloguing } from './catalogRequests';

export const declaredLoans = new Hono<MemberEnv>();
// Registered before the routes, since Hono runs handlers in order; the handlers below rely on
// `member` being set.
declaredLoans.use(membersOnly);

declaredLoans.post('/cover-upload', async (c) => ok(c, { url: await receiveFile(c, 'cover') }));

declaredLoans.post('/retroactive-loan', async (c) => {
  const { store, member } = c.var;
  const body = await readBody(c);
  const title = textOrNull(body.title);
  const author = textOrNull(body.author);
  const condition = conditionNamed(body.conditionState);
  if (!title || !author) return refuse(c, 400, 'Titre et auteur sont requis.');
  if (!condition) return refuse(c, 400, "Choisissez l'état du livre.");
  // A missing or unreadable year becomes 0 or NaN, and `|| null` turns both into null. A cover on
  // another host is kept as null, without refusing the declaration.
  requestCataloguing(store, {
    memberId: member.id,
    source: 'declared_loan',
    book: {
      ...isbnFields(textOrNull(body.isbn)),
      title,
      author,
      publisher: textOrNull(body.publisher),
      published_year: Number(body.publishedYear) || null,
      cover_url: ownFile(c, body.coverPhotoUrl),
    },
    loan: {
      original_lender_name: textOrNull(body.originalLenderName),
      original_lender_contact: textOrNull(body.originalLenderContact),
      expected_return_date: textOrNull(body.expectedReturnDate),
      return_destination_type: textOrNull(body.returnDestinationType) ?? 'unknown',
      condition_state: condition,
    },
    notes: textOrNull(body.conditionNotes),
    searchMissId: null,
  });
  return ok(c);
});

declaredLoans.post('/books/:uuid/claim', (c) => {
  const { store, member } = c.var;
  const entry = entryOf(c);
  const copy = claimableCopy(entry, member);
  // The borrower is needed below as the one to notify, so a copy without one is refused too.
  if (!copy?.borrower) return refuse(c, 409, "Ce livre n'est plus à réclamer.");
  reserve(store, member, entry.title);
  notify(store, copy.borrower, {
    type: 'book_claimed',
    title: 'Livre réclamé',
    body: `${member.name} aimerait recevoir « ${entry.title.title} » dans les 14 jours.`,
    data: { bookUuid: entry.title.uuid },
  });
  return ok(c);
});
