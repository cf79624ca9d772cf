/*
 * Serves the page of one title with its copies, queue and journey, and lets staff change the cover
 * and administrators the details. Each handler first finds the title through `entryOf`, and
 * changes are written straight to the title object that the entry holds.
 */
import { Hono } from 'hono';

import { bookCopies } from '../bookCopies';
import { bookPage } from '../bookPage';
import { bookQueue } from '../bookQueue';
import { entryOf } from '../entryOf';
import { ok, readBody, refuse, textOrNull } from '../http';
import { journey } from '../journey';
import { claimableCopy } from '../lending/claimableCopy';
import { positionOf } from '../query';
import { type MemberEnv, adminsOnly, membersOnly, staffOnly } from '../signedIn';
import { receiveFile } from '../uploads';

/** The page of one title. */
export const book = new Hono<MemberEnv>();
// Registered before the routes, which read c.var.member. The stricter checks on the two changes
// come in addition.
book.use(membersOnly);

book.get('/:uuid', (c) => ok(c, bookPage(entryOf(c), c.var.member)));

book.get('/:uuid/copies', (c) => {
  const entry = entryOf(c);
  const summary = { total: entry.copies.length, available: entry.free.length };
  return ok(c, bookCopies(c.var.store, entry, c.var.member, positionOf(c)), { summary });
});

book.get('/:uuid/queue', (c) => ok(c, bookQueue(c.var.store, entryOf(c), c.var.member)));

book.get('/:uuid/claimable', (c) =>
  ok(c, { claimable: !!claimableCopy(entryOf(c), c.var.member) }),
);

book.get('/:uuid/journey', (c) => ok(c, journey(c.var.store, entryOf(c))));

/**
 * Only these fields and the condition can be changed here: others in the body are ignored.
 */
const TEXTS = ['title', 'author', 'genre', 'description', 'language', 'publisher'] as const;
const NUMBERS = ['published_year', 'pages'] as const;

book.put('/:uuid', adminsOnly, async (c) => {
  const entry = entryOf(c);
  const body = await readBody(c);
  // A title may be left out of the change, but not emptied.
  if ('title' in body && !textOrNull(body.title)) return refuse(c, 400, 'Titre obligatoire');
  const { title } = entry;
  // The form shows the copies' condition: only another one is the title's own.
  const shown = bookPage(entry, c.var.member).condition_state;
  for (const name of TEXTS) {
    if (name in body) Object.assign(title, { [name]: textOrNull(body[name]) });
  }
  for (const name of NUMBERS) {
    // "312" becomes 312, while an empty, zero or unreadable value clears the field to null.
    if (name in body) title[name] = Number(body[name]) || null;
  }
  if ('condition_state' in body && body.condition_state !== shown) {
    title.condition_state = textOrNull(body.condition_state);
  }
  return ok(c, undefined, { message: 'Livre modifié' });
});

book.post('/:uuid/cover', staffOnly, async (c) => {
  const { title } = entryOf(c);
  // The cover is replaced only after the file has been received, so a failure there keeps the
  // former one.
  title.cover_url = await receiveFile(c, 'cover');
  return ok(c, { cover_url: title.cover_url });
});
