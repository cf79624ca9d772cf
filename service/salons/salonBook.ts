import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { SalonEvent, SalonQuote, SalonRating } from '../../src/api/salonPanels';
import type { ChosenBook } from '../../src/api/salons';
import { DAY } from '../../src/utils/durations';
import { dayOrNull, ok, readBody, refuse, rowInPath, textOrNull } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import { isModerator, moderatedSalon, readableSalon, writableSalon } from './salonAccess';
import { messagesOf } from './salonRecords';
import type { StoredDate, StoredSalon } from './salons';

/** A salon's current book, with quotes, ratings, milestones and dates. */
export const salonBook = new Hono<MemberEnv>();
salonBook.use(membersOnly);

const titleOf = (c: Context<MemberEnv>, key: unknown) =>
  c.var.store.titles.find(({ uuid, id }) => uuid === key || id === key);

const rowIn = (c: Context<MemberEnv>, { uuid: salonUuid }: StoredSalon) => ({
  uuid: randomUUID(),
  salonUuid,
  memberId: c.var.member.id,
  created_at: new Date().toISOString(),
});

salonBook.put('/:salon/current-book', async (c) => {
  const salon = moderatedSalon(c);
  const { bookId, currentMilestone } = await readBody(c);
  const book = titleOf(c, bookId);
  if (!book) return refuse(c, 404, 'Livre introuvable.');
  salon.book = { uuid: book.uuid, milestone: textOrNull(currentMilestone)?.slice(0, 120) ?? null };
  return ok<ChosenBook>(c, {
    bookUuid: book.uuid,
    bookId: book.id,
    bookTitle: book.title,
    bookAuthor: book.author,
    bookCover: book.cover_url,
    current_milestone: salon.book.milestone,
  });
});

salonBook.delete('/:salon/current-book', (c) => {
  moderatedSalon(c).book = null;
  return ok(c);
});

salonBook.get('/:salon/quotes', (c) => {
  const { store } = c.var;
  const salon = readableSalon(c);
  const quotes = store.salonQuotes
    .filter(({ salonUuid }) => salonUuid === salon.uuid)
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .map((row): SalonQuote => {
      const author = accountById(store, row.memberId);
      return {
        uuid: row.uuid,
        quote_text: row.text,
        page_number: row.page ?? null,
        book_uuid: row.bookUuid ?? null,
        book_title: titleOf(c, row.bookUuid)?.title ?? null,
        user_uuid: author?.uuid,
        user_name: author?.name,
        created_at: row.created_at,
      };
    });
  return ok(c, quotes);
});

salonBook.post('/:salon/quotes', async (c) => {
  const salon = readableSalon(c);
  const { quoteText, bookId, pageNumber, messageUuid } = await readBody(c);
  const text = textOrNull(quoteText);
  if (!text || text.length > 1000)
    return refuse(c, 400, 'Écrivez une citation de 1000 caractères au plus.');
  if (messageUuid && !messagesOf(c.var.store, salon).some(({ uuid }) => uuid === messageUuid)) {
    return refuse(c, 409, "Ce message n'est plus dans le salon.");
  }
  const page = textOrNull(String(pageNumber ?? ''));
  const bookUuid = titleOf(c, bookId ?? salon.book?.uuid)?.uuid ?? null;
  c.var.store.salonQuotes.push({ ...rowIn(c, salon), text, page, bookUuid });
  return ok(c);
});

salonBook.delete('/:salon/quotes/:quote', (c) => {
  const { store, member } = c.var;
  const salon = readableSalon(c);
  const own = store.salonQuotes.filter(({ salonUuid }) => salonUuid === salon.uuid);
  const quote = rowInPath(c, own, 'quote', 'Citation introuvable.');
  if (quote.memberId !== member.id && !isModerator(salon, member)) {
    return refuse(c, 409, "Cette citation est celle d'un autre membre.");
  }
  store.salonQuotes = store.salonQuotes.filter((row) => row !== quote);
  return ok(c);
});

salonBook.get('/:salon/ratings', (c) => {
  const { store } = c.var;
  const salon = readableSalon(c);
  const ratings = store.salonRatings
    .filter((row) => row.salonUuid === salon.uuid && row.bookUuid === salon.book?.uuid)
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .map(({ uuid, rating, review, memberId, created_at }): SalonRating => {
      const author = accountById(store, memberId);
      return {
        uuid,
        rating,
        review,
        author_uuid: author?.uuid,
        author_name: author?.name,
        author_avatar: author?.avatar_url ?? null,
        created_at,
      };
    });
  return ok(c, { ratings });
});

salonBook.post('/:salon/ratings', async (c) => {
  const { store, member } = c.var;
  const salon = writableSalon(c);
  const { bookId, rating, review } = await readBody(c);
  const bookUuid = titleOf(c, bookId)?.uuid;
  if (!bookUuid || bookUuid !== salon.book?.uuid) {
    return refuse(c, 409, "Ce n'est plus le livre du salon.");
  }
  const stars = Number(rating);
  if (!Number.isInteger(stars) || stars < 1 || stars > 5) return refuse(c, 400, 'Note invalide.');
  store.salonRatings = store.salonRatings.filter(
    (row) =>
      row.salonUuid !== salon.uuid || row.bookUuid !== bookUuid || row.memberId !== member.id,
  );
  const text = textOrNull(review)?.slice(0, 1000) ?? null;
  store.salonRatings.push({ ...rowIn(c, salon), bookUuid, rating: stars, review: text });
  return ok(c);
});

const datesOf = (c: Context<MemberEnv>, salon: StoredSalon, kind: StoredDate['kind']) =>
  c.var.store.salonDates
    .filter((row) => row.salonUuid === salon.uuid && row.kind === kind)
    .sort((a, b) => (a.date ?? '').localeCompare(b.date ?? ''));

const eventRecord = (c: Context<MemberEnv>, row: StoredDate): SalonEvent => ({
  uuid: row.uuid,
  title: row.title,
  description: row.description,
  event_date: row.date ?? null,
  milestoneId: row.milestoneUuid ?? null,
  milestone_title:
    c.var.store.salonDates.find(({ uuid }) => uuid === row.milestoneUuid)?.title ?? null,
});

salonBook.get('/:salon/events', (c) =>
  ok(
    c,
    datesOf(c, readableSalon(c), 'event').map((row) => eventRecord(c, row)),
  ),
);
salonBook.get('/:salon/milestones', (c) =>
  ok(
    c,
    datesOf(c, readableSalon(c), 'milestone').map(({ uuid, title }) => ({ uuid, title })),
  ),
);

salonBook.post('/:salon/:kind{events|milestones}', async (c) => {
  const salon = moderatedSalon(c);
  const isEvent = c.req.param('kind') === 'events';
  const { title, description, eventDate, targetDate, milestoneId } = await readBody(c);
  const name = textOrNull(title);
  const written = textOrNull(isEvent ? eventDate : targetDate);
  const date = dayOrNull(written);
  if (!name || name.length > 100)
    return refuse(c, 400, 'Donnez un titre de 100 caractères au plus.');
  if (!date && (isEvent || written)) {
    return refuse(c, 400, 'Date invalide. Écrivez par exemple 2025-03-15.');
  }
  const row: StoredDate = {
    ...rowIn(c, salon),
    kind: isEvent ? 'event' : 'milestone',
    title: name,
    description: textOrNull(description)?.slice(0, 1000) ?? null,
    date,
    milestoneUuid: textOrNull(milestoneId),
  };
  c.var.store.salonDates.push(row);
  return ok(c, isEvent ? eventRecord(c, row) : { uuid: row.uuid, title: row.title });
});

salonBook.delete('/:salon/:kind{events|milestones}/:date', (c) => {
  const { store } = c.var;
  const salon = moderatedSalon(c);
  const own = store.salonDates.filter(({ salonUuid }) => salonUuid === salon.uuid);
  const row = rowInPath(c, own, 'date', 'Date introuvable.');
  store.salonDates = store.salonDates.filter((other) => other !== row);
  return ok(c);
});

salonBook.get('/:salon/member-of-the-month', (c) => {
  const { store } = c.var;
  const since = new Date(Date.now() - 30 * DAY).toISOString();
  const counts = new Map<number, number>();
  for (const row of messagesOf(store, readableSalon(c))) {
    if (row.created_at > since) counts.set(row.memberId, (counts.get(row.memberId) ?? 0) + 1);
  }
  const [best] = [...counts].sort(([, a], [, b]) => b - a);
  const account = best && accountById(store, best[0]);
  if (!account) return c.json({ success: true, data: null });
  const { uuid, name, avatar_url } = account;
  return ok(c, { uuid, name, avatar_url, message_count: best[1] });
});
