/*
 * Adds books in bulk by their barcodes, within a session that belongs to one staff member.
 * Starting a session fixes the place for its copies; each scan then adds copies and records their
 * ids, and those of new titles, in the session. Finalizing closes the session and keeps the books,
 * while abandoning closes it and uses those ids to take them back. Both need the session to be
 * open, so neither can follow the other.
 */
import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { Condition } from '../../src/api/books';
import type {
  InventoryScanItem,
  InventoryScanSession,
  InventoryTotals,
} from '../../src/api/cataloguing';
import { placeNamed } from '../borrows/copyChanges';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, textOrNull } from '../http';
import { type MemberEnv, staffOnly } from '../signedIn';
import { type Store, newId } from '../store';
import { addCopies, addTitle, titleByIsbn } from './addTitle';
import { conditionNamed, isbnKey } from './bookFields';
import type { InventorySession } from './cataloguing';
import { outsideFacts } from './outsideBooks';

function totalsOf({ items }: InventorySession): InventoryTotals {
  const count = (status: string) => items.filter((item) => item.status === status).length;
  const created = count('created');
  const duplicates = count('duplicate');
  // Errors are what remains, so unknown ISBNs count among them: 4 scans with 2 created and 1
  // duplicate leave 1 error.
  return {
    total_scans: items.length,
    total_created: created,
    total_duplicates: duplicates,
    total_errors: items.length - created - duplicates,
  };
}

/** Adds the scanned book's copies, and the book itself when only public libraries know it. */
function scanBook(
  store: Store,
  session: InventorySession,
  isbn: string,
  condition: Condition,
  count: number,
): InventoryScanItem {
  // Every outcome passes through here, failures included, so the session lists each scan that
  // reached this point. New rows go to the front to keep the latest first.
  const add = (item: Omit<InventoryScanItem, 'id' | 'isbn'>) => {
    const row = { id: newId(store), isbn, ...item };
    session.items.unshift(row);
    return row;
  };
  const key = isbnKey(isbn);
  if (!key) return add({ status: 'error', error_message: "Ce code n'est pas un ISBN." });

  // Only scans that created copies block a repeat; an ISBN that was unknown or invalid may be
  // tried again. Keys are compared, not the codes as they were typed.
  const before = session.items.find(
    (item) => item.status === 'created' && isbnKey(item.isbn) === key,
  );
  if (before) {
    const { title, author } = before;
    const message = `« ${title} » est déjà dans cette session.`;
    return add({ title, author, status: 'duplicate', error_message: message });
  }

  const facts = outsideFacts(isbn)?.facts;
  // The catalogue comes first: outside facts serve only when it has no such title. Only a title
  // created here is recorded, so abandoning never removes one that was there before.
  let title = titleByIsbn(store, isbn);
  if (!title && facts) {
    title = addTitle(store, facts);
    session.titleUuids.push(title.uuid);
  }
  if (!title) return add({ status: 'unknown', error_message: 'ISBN non reconnu.' });
  const copies = addCopies(store, title, session.place, condition, count);
  session.copyIds.push(...copies.map(({ id }) => id));
  return add({ title: title.title, author: title.author, status: 'created' });
}

/** Removes what the session added, except copies that members have asked for since. */
function undoInventory(store: Store, session: InventorySession): void {
  // A loan of any status protects its copy, so that no loan is left pointing to a copy that is
  // gone.
  const asked = new Set(store.loans.map(({ copyId }) => copyId));
  store.copies = store.copies.filter(({ id }) => !session.copyIds.includes(id) || asked.has(id));
  // Runs after the copies are filtered: a title goes only if no copy of it is left, including
  // copies added outside this session.
  const gone = session.titleUuids.filter(
    (uuid) => !store.copies.some(({ bookUuid }) => bookUuid === uuid),
  );
  const isLeft = ({ bookUuid }: { bookUuid: string }) => !gone.includes(bookUuid);
  store.titles = store.titles.filter(({ uuid }) => !gone.includes(uuid));
  // Reservations and wishes go with their title, or they would point to a missing book.
  store.reservations = store.reservations.filter(isLeft);
  store.wishes = store.wishes.filter(isLeft);
}

const MOST_COPIES = 50;

const openSession = ({ var: { store, member } }: Context<MemberEnv>) =>
  store.inventorySessions.find(({ memberId, isOpen }) => isOpen && memberId === member.id);

/**
 * The uuid must be that of the member's own open session. A closed session or another member's
 * gives undefined, which the routes answer with 404.
 */
function sessionOf(c: Context<MemberEnv>): InventorySession | undefined {
  const session = openSession(c);
  return session?.uuid === c.req.param('uuid') ? session : undefined;
}

const CLOSED = "Cette session d'inventaire n'est plus ouverte.";

export const inventory = new Hono<MemberEnv>();
inventory.use(staffOnly);

inventory.get('/current', (c) => {
  const session = openSession(c);
  if (!session) return ok(c, null);
  const { uuid, title, items } = session;
  return ok<InventoryScanSession>(c, { uuid, title, ...totalsOf(session), items });
});

inventory.post('/start', async (c) => {
  const { store, member } = c.var;
  const { title, depotId, isOrgCenter } = await readBody(c);
  // Checked after the body has been read: nothing is awaited between here and the push, so two
  // starts at once cannot both open a session. `openSession` relies on there being one at most.
  if (openSession(c)) return refuse(c, 409, "Une session d'inventaire est déjà ouverte.");
  // A depot id wins over `isOrgCenter`. Without either, the copies are placed with the member who
  // scans.
  const type = depotId ? 'depot' : isOrgCenter ? 'unknown' : 'member';
  const place = placeNamed(store, type, member.id, depotId);
  if (!place) return refuse(c, 400, "Ce point relais n'est pas actif.");
  store.inventorySessions.push({
    uuid: randomUUID(),
    memberId: member.id,
    title: textOrNull(title) ?? 'Session inventaire',
    place,
    isOpen: true,
    items: [],
    copyIds: [],
    titleUuids: [],
  });
  return ok(c);
});

inventory.post('/:uuid/scan', async (c) => {
  const session = sessionOf(c);
  if (!session) return refuse(c, 404, CLOSED, { status: 'error' });
  const { isbn, conditionState, copyCount } = await readBody(c);
  const condition = conditionNamed(conditionState);
  const count = Number(copyCount);
  // Text that is no number gives NaN and an empty one gives 0; both fail here, as do 1.5 and 51.
  // Such a request is not recorded as a scan.
  if (!condition || !(Number.isInteger(count) && count >= 1 && count <= MOST_COPIES)) {
    return refuse(c, 400, `De 1 à ${MOST_COPIES} exemplaires par scan.`, { status: 'error' });
  }
  const item = scanBook(c.var.store, session, String(isbn), condition, count);
  const { status, title, error_message: message } = item;
  // An unknown ISBN is not refused: the app warns, and offers at the end to add the book by hand.
  return status === 'created' || status === 'unknown'
    ? ok(c, undefined, { bookTitle: title ?? null, status, message })
    : refuse(c, 409, message ?? '', { bookTitle: title ?? null, status });
});

inventory.post('/:uuid/finalize', (c) => {
  const session = sessionOf(c);
  if (!session) return refuse(c, 404, CLOSED);
  session.isOpen = false;
  logAction(c, 'inventory_session_finalize', session.uuid);
  return ok(c, undefined, { stats: totalsOf(session), items: session.items });
});

inventory.post('/:uuid/abandon', (c) => {
  const session = sessionOf(c);
  if (!session) return refuse(c, 404, CLOSED);
  // Closed before the undo, so no later scan, finalize or second abandon can find this session.
  session.isOpen = false;
  undoInventory(c.var.store, session);
  return ok(c, undefined, { message: 'Session abandonnée' });
});
