import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { LivingBook, MeetingType } from '../../src/api/livingBooks';
import { formatDateTime } from '../../src/utils/dates';
import { folded } from '../folded';
import { ok, okPage, readBody, refuse, rowInPath, stop, textOrNull } from '../http';
import { accountById, publicName } from '../members/accounts';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import { isBookable, isOpen, livingBookRecord, sessionRecord } from './livingBookRecords';
import type { StoredLivingBook } from './livingBooks';
import { sessionTime } from './sessionTime';

const MEETINGS: MeetingType[] = ['in_person', 'video', 'phone'];

export const livingBookRoutes = new Hono<MemberEnv>();
livingBookRoutes.use(membersOnly);

livingBookRoutes.get('/', (c) => {
  const { store } = c.var;
  const wanted = folded(c.req.query('q') ?? '').trim();
  const found = store.livingBooks
    .map((book) => livingBookRecord(store, book))
    .filter(({ title, description, tags, owner_name: owner }) =>
      folded([title, description, owner, ...(tags ?? [])].join(' ')).includes(wanted),
    )
    .sort((a, b) => Number(b.is_available) - Number(a.is_available));
  return okPage<LivingBook>(c, found);
});

const livingBookOf = (c: Context<MemberEnv>): StoredLivingBook =>
  rowInPath(c, c.var.store.livingBooks, 'book', 'Livre vivant introuvable.');

function ownLivingBook(c: Context<MemberEnv>): StoredLivingBook {
  const book = livingBookOf(c);
  const isOwn = book.ownerId === c.var.member.id;
  return isOwn ? book : stop(c, 409, "Ce livre vivant est celui d'un autre membre.");
}

livingBookRoutes.get('/:book', (c) => {
  const { store, member } = c.var;
  const book = livingBookOf(c);
  const session = store.livingSessions.find(
    (row) => row.bookUuid === book.uuid && row.readerId === member.id && isOpen(row),
  );
  return ok<LivingBook>(c, {
    ...livingBookRecord(store, book),
    slots: book.slots,
    my_session: session ? sessionRecord(store, session, member) : null,
  });
});

livingBookRoutes.patch('/:book', async (c) => {
  const book = ownLivingBook(c);
  const { title, description, tags, photo_url: photo } = await readBody(c);
  const name = textOrNull(title);
  if (!name) return refuse(c, 400, 'Donnez un titre à votre histoire.');
  Object.assign(book, {
    title: name,
    description: textOrNull(description),
    tags: Array.isArray(tags) ? tags.map(textOrNull).filter(Boolean) : [],
    photo_url: textOrNull(photo),
  });
  return ok(c);
});

livingBookRoutes.patch('/:book/toggle', (c) => {
  const book = ownLivingBook(c);
  book.isOpen = !book.isOpen;
  return ok<Pick<LivingBook, 'is_available'>>(c, { is_available: book.isOpen ? 1 : 0 });
});

livingBookRoutes.post('/:book/slots', async (c) => {
  const book = ownLivingBook(c);
  const { day, time_start: start, time_end: end } = await readBody(c);
  const name = textOrNull(day);
  if (!name) return refuse(c, 400, 'Indiquez le jour du créneau.');
  book.slots.push({
    uuid: randomUUID(),
    day: name,
    time_start: textOrNull(start),
    time_end: textOrNull(end),
  });
  return ok(c);
});

livingBookRoutes.delete('/:book/slots/:slot', (c) => {
  const book = ownLivingBook(c);
  const kept = book.slots.filter(({ uuid }) => uuid !== c.req.param('slot'));
  if (kept.length === book.slots.length) return refuse(c, 404, 'Créneau introuvable.');
  book.slots = kept;
  return ok(c);
});

livingBookRoutes.post('/:book/sessions', async (c) => {
  const { store, member } = c.var;
  const book = livingBookOf(c);
  const { scheduled_at, meeting_type, meeting_location, notes } = await readBody(c);
  const time = sessionTime(scheduled_at);
  const meeting = MEETINGS.find((type) => type === meeting_type);
  const hasOpen = store.livingSessions.some(
    (row) => row.bookUuid === book.uuid && row.readerId === member.id && isOpen(row),
  );
  if (book.ownerId === member.id) return refuse(c, 409, 'Ce livre vivant, c’est vous.');
  if (!isBookable(store, book))
    return refuse(c, 409, "Ce livre vivant n'est pas disponible pour le moment.");
  if (hasOpen) return refuse(c, 409, 'Vous avez déjà une session en cours avec ce livre vivant.');
  if (!time)
    return refuse(c, 400, 'Date ou heure invalide. Écrivez par exemple 2025-03-15 et 14:30.');
  if (Date.parse(time) < Date.now()) return refuse(c, 400, 'Cette date est déjà passée.');
  if (!meeting) return refuse(c, 400, 'Choisissez un type de rencontre.');
  store.livingSessions.push({
    uuid: randomUUID(),
    bookUuid: book.uuid,
    readerId: member.id,
    status: 'pending',
    scheduled_at: time,
    meeting_type: meeting,
    meeting_location: textOrNull(meeting_location),
    notes: textOrNull(notes),
    token: randomUUID().slice(0, 8).toUpperCase(),
    ratings: {},
  });
  notify(store, accountById(store, book.ownerId)!, {
    type: 'living_book',
    title: 'Une session vous est demandée',
    body: `${publicName(member)} voudrait vous rencontrer le ${formatDateTime(time)}.`,
  });
  return ok(c);
});
