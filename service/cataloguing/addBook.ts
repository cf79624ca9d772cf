import { Hono } from 'hono';

import type { CreatedBook, IsbnRecord } from '../../src/api/books';
import { placeNamed } from '../borrows/copyChanges';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, textOrNull } from '../http';
import { type MemberEnv, membersOnly, staffOnly } from '../signedIn';
import { ownFile } from '../uploads/uploads';
import { type BookFacts, addCopies, addTitle, knownTitle, titleByIsbn } from './addTitle';
import { conditionNamed, fullCover, isbnFields, isbnKey } from './bookFields';
import { outsideFacts } from './outsideBooks';

const MOST_COPIES = 50;

const wholeNumber = (value: unknown) => (Number.isInteger(value) && value ? Number(value) : null);

function factsOf(body: Record<string, unknown>): BookFacts {
  const { tags } = body;
  return {
    ...isbnFields(textOrNull(body.isbn)),
    title: textOrNull(body.title) ?? '',
    subtitle: textOrNull(body.subtitle),
    author: textOrNull(body.author),
    publisher: textOrNull(body.publisher),
    genre: textOrNull(body.genre),
    language: textOrNull(body.language),
    description: textOrNull(body.description),
    published_year: wholeNumber(body.published_year),
    pages: wholeNumber(body.pages),
    tags: Array.isArray(tags) ? tags.map(String) : [],
  };
}

export const addBook = new Hono<MemberEnv>();
addBook.use(membersOnly);

addBook.get('/isbn/:isbn', (c) => {
  const isbn = c.req.param('isbn');
  const title = titleByIsbn(c.var.store, isbn);
  const outside = title ? null : outsideFacts(isbn);
  const facts: BookFacts | undefined = title ?? outside?.facts;
  if (!facts) return refuse(c, 404, 'ISBN non reconnu.');
  const source = outside?.source ?? 'catalogue';
  const record: IsbnRecord = {
    ...(title && { uuid: title.uuid, id: title.id }),
    title: facts.title,
    author: facts.author,
    publisher: facts.publisher,
    published_year: facts.published_year,
    description: facts.description,
    genre: facts.genre,
    language: facts.language,
    pages: facts.pages,
    tags: facts.tags,
    coverUrl: fullCover(c, facts.cover_url),
    isbn_source: source,
  };
  return ok(c, record, { source, exists_locally: !!title });
});

addBook.post('/', staffOnly, async (c) => {
  const { store, member } = c.var;
  const body = await readBody(c);
  const facts = factsOf(body);
  if (!facts.title || !facts.author) return refuse(c, 400, 'Titre et auteur obligatoires');
  if (textOrNull(body.isbn) && !isbnKey(textOrNull(body.isbn))) {
    return refuse(c, 400, 'ISBN invalide : 10 ou 13 chiffres.');
  }
  const condition = conditionNamed(body.condition_state);
  const count = Number(body.initial_copy_count);
  if (!condition || !(count >= 1 && count <= MOST_COPIES && Number.isInteger(count))) {
    return refuse(c, 400, `Indiquez l'état du livre et de 1 à ${MOST_COPIES} exemplaires.`);
  }
  const place = placeNamed(
    store,
    body.initial_copy_location_type,
    body.initial_copy_holder_id ?? member.id,
    body.initial_copy_depot_id,
  );
  if (!place) return refuse(c, 400, 'Veuillez choisir un point relais');

  const known = knownTitle(store, facts);
  const title = known ?? addTitle(store, facts);
  title.cover_url ??= ownFile(c, body.cover_external);
  addCopies(store, title, place, condition, count);
  logAction(c, 'book_create', title.title);
  return ok<CreatedBook>(c, {
    uuid: title.uuid,
    existing: !!known,
    cover_missing: !title.cover_url,
    copies_added: count,
    copies_total: store.copies.filter(({ bookUuid }) => bookUuid === title.uuid).length,
  });
});
