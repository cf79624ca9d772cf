import { Hono } from 'hono';

import type { BookCopy } from '../../src/api/books';
import type { Position } from '../../src/api/places';
import { bookQueue, queueRows } from '../borrows/bookQueue';
import { claimableCopy } from '../borrows/borrowRefusal';
import { logAction } from '../configuration/adminLog';
import { ok, positionOf, readBody, refuse, textOrNull } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, adminsOnly, membersOnly, staffOnly } from '../signedIn';
import type { Store } from '../store';
import { receiveFile } from '../uploads/uploads';
import { bookPage, distanceText, kilometresTo } from './bookRecords';
import { type CatalogueEntry, entryOf } from './catalogue';
import { journey } from './journey';

/** A title's copies, always in the same order: members know them by their numbers. */
const bookCopies = (
  store: Store,
  entry: CatalogueEntry,
  member: Account,
  from: Position | null,
): BookCopy[] =>
  entry.copies.map((copy) => {
    const { place, keeper, loan } = copy;
    const loans = entry.loans.filter(({ copyId }) => copyId === copy.id);
    const queue = entry.queue.filter(({ copyId }) => copyId === copy.id);
    const kilometres = from ? kilometresTo(copy, from) : Infinity;
    return {
      uuid: copy.uuid,
      condition_state: copy.condition_state,
      condition_notes: copy.condition_notes,
      current_location_type: keeper.type,
      current_holder_id: place.type === 'member' ? place.id : null,
      holder_uuid: place.type === 'member' ? keeper.uuid : null,
      holder_name: place.type === 'member' ? keeper.name : null,
      current_depot_id: place.type === 'depot' ? place.id : null,
      depot_name: place.type === 'depot' ? keeper.name : null,
      is_available: copy.isFree,
      withdrawal_status: copy.withdrawal_status,
      active_borrow_id: loan?.id ?? null,
      active_borrower_name: copy.borrower?.name ?? null,
      due_date: loan?.due_date ?? null,
      borrow_history_count: loans.length,
      last_returned_at:
        loans
          .map((each) => each.returned_at ?? '')
          .sort()
          .at(-1) || null,
      queue_members: queueRows(store, entry, queue, member),
      ...(Number.isFinite(kilometres) && {
        distance: distanceText(kilometres),
        distance_display: distanceText(kilometres),
      }),
    };
  });

export const oneBook = new Hono<MemberEnv>();
oneBook.use(membersOnly);

oneBook.get('/:uuid', (c) => ok(c, bookPage(entryOf(c), c.var.member)));

oneBook.get('/:uuid/copies', (c) => {
  const entry = entryOf(c);
  const summary = { total: entry.copies.length, available: entry.free.length };
  return ok(c, bookCopies(c.var.store, entry, c.var.member, positionOf(c)), { summary });
});

oneBook.get('/:uuid/queue', (c) => ok(c, bookQueue(c.var.store, entryOf(c), c.var.member)));

oneBook.get('/:uuid/claimable', (c) =>
  ok(c, { claimable: !!claimableCopy(entryOf(c), c.var.member) }),
);

oneBook.get('/:uuid/journey', (c) => ok(c, journey(c.var.store, entryOf(c), c.var.member)));

const TEXTS = ['title', 'author', 'genre', 'description', 'language', 'publisher'] as const;
const NUMBERS = ['published_year', 'pages'] as const;

oneBook.put('/:uuid', adminsOnly, async (c) => {
  const entry = entryOf(c);
  const body = await readBody(c);
  if ('title' in body && !textOrNull(body.title)) return refuse(c, 400, 'Titre obligatoire');
  const { title } = entry;
  // The form starts with the copies' condition. Only a changed one is stored for the title.
  const shown = bookPage(entry, c.var.member).condition_state;
  for (const name of TEXTS) {
    if (name in body) Object.assign(title, { [name]: textOrNull(body[name]) });
  }
  for (const name of NUMBERS) {
    if (name in body) title[name] = Number(body[name]) || null;
  }
  if ('condition_state' in body && body.condition_state !== shown) {
    title.condition_state = textOrNull(body.condition_state);
  }
  logAction(c, 'book_update', title.title);
  return ok(c, undefined, { message: 'Livre modifié' });
});

oneBook.post('/:uuid/cover', staffOnly, async (c) => {
  const { title } = entryOf(c);
  title.cover_url = await receiveFile(c, 'cover');
  return ok(c, { cover_url: title.cover_url });
});
