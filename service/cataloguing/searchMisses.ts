/*
 * Serves the signed-in member's wishlist: listing it, adding a book, removing one and asking for
 * one to be catalogued. Entries live in `store.searchMisses`, newest first, each with its owner's
 * `memberId`. Adding compares the new entry with the stored ones through `isSame`; removing and
 * converting both start from `ownMiss`, which finds the entry or stops with a 404. Converting
 * marks the entry and passes its facts to `requestCataloguing`, but leaves it on the list.
 */
import { type Context, Hono } from 'hono';

import { folded } from '../folded';
import { ok, readBody, refuse, stop, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { newId } from '../store';
import { ownFile } from '../uploads/uploads';
import { isbnFields } from './bookFields';
import { requestCataloguing } from './catalogRequests';
import type { StoredSearchMiss } from './cataloguing';

/**
 * The text by which two entries are compared: title and author if there is a title, else the
 * search words. "Fables" without an author gives "Fables|" before folding.
 */
const keyOf = ({ query, title, author }: Partial<StoredSearchMiss>) =>
  folded(title ? `${title}|${author ?? ''}` : (query ?? '')).trim();

/**
 * Without the null check, any two entries without an ISBN would count as the same book. Entries of
 * different members never match.
 */
const isSame = (one: StoredSearchMiss, other: StoredSearchMiss) =>
  one.memberId === other.memberId &&
  ((one.isbn !== null && one.isbn === other.isbn) || keyOf(one) === keyOf(other));

export const searchMisses = new Hono<MemberEnv>();
searchMisses.use(membersOnly);

searchMisses.get('/search-misses', (c) => {
  const { store, member } = c.var;
  const own = store.searchMisses.filter(({ memberId }) => memberId === member.id);
  return ok(
    c,
    own.map(({ memberId: _, isbn: __, ...sent }) => sent),
  );
});

searchMisses.post('/search-miss', async (c) => {
  const { store, member } = c.var;
  const body = await readBody(c);
  const query = textOrNull(body.query);
  if (!query) return refuse(c, 400, 'Recherche vide.');
  const miss: StoredSearchMiss = {
    id: newId(store),
    memberId: member.id,
    query,
    title: textOrNull(body.title),
    author: textOrNull(body.author),
    isbn: textOrNull(body.isbn),
    description: textOrNull(body.description),
    publisher: textOrNull(body.publisher),
    published_date: textOrNull(body.publishedDate),
    cover_url: ownFile(c, body.coverUrl),
    status: null,
    converted: false,
    created_at: new Date().toISOString(),
  };
  if (store.searchMisses.some((each) => isSame(each, miss))) {
    return refuse(c, 409, 'Ce livre est déjà dans votre wishlist.', { code: 'DEDUPLICATED' });
  }
  store.searchMisses = [miss, ...store.searchMisses];
  return ok(c, { id: miss.id }, { message: 'Ajouté à votre wishlist.' });
});

/**
 * A non-numeric id becomes NaN, which equals no id, so it gets the same 404 as an unknown id or
 * another member's entry. Returns the stored object, not a copy: delete finds it by identity and
 * convert writes to it.
 */
function ownMiss(c: Context<MemberEnv>): StoredSearchMiss {
  const { store, member } = c.var;
  const miss = store.searchMisses.find(({ id }) => id === Number(c.req.param('id')));
  return miss?.memberId === member.id ? miss : stop(c, 404, 'Recherche introuvable.');
}

searchMisses.delete('/search-misses/:id', (c) => {
  const { store } = c.var;
  const miss = ownMiss(c);
  store.searchMisses = store.searchMisses.filter((each) => each !== miss);
  return ok(c, undefined, { message: 'Supprimé de votre wishlist.' });
});

searchMisses.post('/search-misses/:id/convert', (c) => {
  const { store, member } = c.var;
  const miss = ownMiss(c);
  if (miss.converted) return refuse(c, 409, 'Le catalogage de ce livre est déjà demandé.');
  Object.assign(miss, { converted: true, status: 'pending' });
  // The search words stand in for a missing title. `parseInt` keeps the leading year, so "1877-05"
  // gives 1877, and a missing or unreadable date gives NaN, stored as null.
  requestCataloguing(store, {
    memberId: member.id,
    source: 'wishlist',
    book: {
      ...isbnFields(miss.isbn),
      title: miss.title ?? miss.query,
      author: miss.author,
      publisher: miss.publisher,
      published_year: parseInt(miss.published_date ?? '', 10) || null,
      description: miss.description,
      cover_url: miss.cover_url,
    },
    loan: null,
    notes: null,
    searchMissId: miss.id,
  });
  return ok(c, undefined, { message: 'Demande de catalogage envoyée.' });
});
