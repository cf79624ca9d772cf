import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { EventInput, Recurrence } from '../../src/api/events';
import type { NotificationData } from '../../src/api/notifications';
import { calendarDay, formatDay } from '../../src/utils/dates';
import { daysLeft, isOver } from '../../src/utils/eventRules';
import { logAction } from '../configuration/adminLog';
import { dayOrNull, ok, okPage, readBody, refuse, textOrNull } from '../http';
import { accountById } from '../members/accounts';
import { dropNotifications, notify } from '../notifications/notify';
import { adminsOnly, type MemberEnv, membersOnly } from '../signedIn';
import { eventOf, eventRecord, eventSummary } from './eventRecords';
import type { StoredEvent } from './events';

const RECURRENCES: Recurrence[] = ['none', 'weekly', 'biweekly', 'monthly', 'yearly'];

export const eventRoutes = new Hono<MemberEnv>();
eventRoutes.use(membersOnly);

const startOf = ({ date, time_start: time }: StoredEvent) => `${date} ${time ?? ''}`;

eventRoutes.get('/', (c) => {
  const { store, member } = c.var;
  const isPast = c.req.query('status') === 'past';
  const found = store.events
    .filter((event) => isOver(event, Date.now()) === isPast)
    .sort((a, b) => startOf(a).localeCompare(startOf(b)));
  return okPage(
    c,
    found.map((event) => eventSummary(store, event, member)),
  );
});

eventRoutes.get('/:event', (c) => ok(c, eventRecord(c.var.store, eventOf(c), c.var.member)));

const timeOrNull = (value: unknown) =>
  typeof value === 'string' && /^\d\d:\d\d$/.test(value) ? value : null;

function readEvent(body: Record<string, unknown>): EventInput | string {
  const title = textOrNull(body.title);
  const date = dayOrNull(body.date);
  const end = dayOrNull(body.date_end);
  if (!title || title.length > 200) return 'Donnez un titre à votre événement.';
  if (!date) return 'Choisissez la date de votre événement.';
  if (end && end < date) return 'La date de fin ne peut pas être antérieure à la date de début.';
  const isFree = body.is_free !== false;
  return {
    title,
    description: textOrNull(body.description) ?? '',
    date,
    date_end: end,
    time_start: timeOrNull(body.time_start),
    time_end: timeOrNull(body.time_end),
    location: textOrNull(body.location),
    location_url: textOrNull(body.location_url),
    max_attendees: Math.max(0, Number(body.max_attendees)) || null,
    recurrence: RECURRENCES.find((each) => each === body.recurrence) ?? 'none',
    recurrence_end: dayOrNull(body.recurrence_end),
    contact_organizer: textOrNull(body.contact_organizer),
    allow_comments: body.allow_comments !== false,
    is_free: isFree,
    price: isFree ? null : (textOrNull(body.price) ?? ''),
    registration_deadline: dayOrNull(body.registration_deadline),
    cancellation_deadline_days: Math.max(0, Number(body.cancellation_deadline_days ?? 1)) || 0,
  };
}

eventRoutes.post('/', adminsOnly, async (c) => {
  const { store, member } = c.var;
  const input = readEvent(await readBody(c));
  if (typeof input === 'string') return refuse(c, 400, input);
  const uuid = randomUUID();
  const event = {
    ...input,
    uuid,
    organizerId: member.id,
    photos: [],
    attendeeIds: [],
    comments: [],
  };
  store.events.push(event);
  for (const account of store.accounts) {
    if (account === member || account.status !== 'active') continue;
    notify(store, account, {
      type: 'event',
      title: 'Nouvel événement',
      body: input.title,
      data: { eventUuid: uuid },
    });
  }
  logAction(c, 'event_create', input.title);
  return ok(c, { uuid });
});

const whenAndWhere = ({ date, time_start: time, location }: EventInput) =>
  [formatDay(date), time, location].filter(Boolean).join(', ');

/** With `data`, the notification opens the event's page. It is empty for a deleted event. */
function tellAttendees(
  { var: { store, member } }: Context<MemberEnv>,
  event: StoredEvent,
  title: string,
  data: NotificationData,
): void {
  if (isOver(event, Date.now())) return;
  const body = `« ${event.title} » : ${whenAndWhere(event)}`;
  for (const id of event.attendeeIds) {
    const attendee = accountById(store, id);
    if (attendee && attendee !== member)
      notify(store, attendee, { type: 'event', title, body, data });
  }
}

eventRoutes.patch('/:event', adminsOnly, async (c) => {
  const event = eventOf(c);
  const input = readEvent(await readBody(c));
  if (typeof input === 'string') return refuse(c, 400, input);
  const before = whenAndWhere(event);
  const isMoved = input.location !== event.location || input.location_url !== event.location_url;
  Object.assign(event, input, isMoved && { position: undefined });
  if (whenAndWhere(event) !== before) {
    tellAttendees(c, event, 'Événement déplacé', { eventUuid: event.uuid });
  }
  logAction(c, 'event_update', event.title);
  return ok(c);
});

eventRoutes.delete('/:event', adminsOnly, (c) => {
  const event = eventOf(c);
  c.var.store.events = c.var.store.events.filter((other) => other !== event);
  dropNotifications(c.var.store, ({ eventUuid }) => eventUuid === event.uuid);
  tellAttendees(c, event, 'Événement annulé', {});
  logAction(c, 'event_delete', event.title);
  return ok(c);
});

const areRegistrationsClosed = ({ registration_deadline: last }: StoredEvent) =>
  !!last && calendarDay(last) < calendarDay(Date.now());

const isTooLateToCancel = (event: StoredEvent) =>
  daysLeft(event, Date.now()) < (event.cancellation_deadline_days || -Infinity);

function registrationRefusal(event: StoredEvent): string | null {
  const { max_attendees: most, attendeeIds } = event;
  if (isOver(event, Date.now())) return 'Cet événement est terminé.';
  if (areRegistrationsClosed(event)) return 'Les inscriptions sont closes.';
  if (most && attendeeIds.length >= most) {
    return "La dernière place vient d'être prise : l'événement est complet.";
  }
  return null;
}

eventRoutes.post('/:event/register', (c) => {
  const event = eventOf(c);
  const { id } = c.var.member;
  if (event.attendeeIds.includes(id)) return ok(c);
  const refusal = registrationRefusal(event);
  if (refusal) return refuse(c, 409, refusal);
  event.attendeeIds.push(id);
  return ok(c);
});

eventRoutes.delete('/:event/register', (c) => {
  const event = eventOf(c);
  const { id } = c.var.member;
  if (!event.attendeeIds.includes(id)) return ok(c);
  if (isOver(event, Date.now())) return refuse(c, 409, 'Cet événement est terminé.');
  if (isTooLateToCancel(event)) {
    return refuse(c, 409, "Il est trop tard pour se désinscrire. Prévenez l'organisateur.");
  }
  event.attendeeIds = event.attendeeIds.filter((other) => other !== id);
  return ok(c);
});

/** A spreadsheet would take a text that begins with one of these signs for a formula. */
const cell = (value?: string | null) =>
  `"${(value ?? '').replace(/^(?=[=@\t\r]|[+-]\D)/, "'").replaceAll('"', '""')}"`;

eventRoutes.get('/:event/attendees/export', adminsOnly, (c) => {
  const { store } = c.var;
  const rows = eventOf(c).attendeeIds.map((id) => {
    const member = accountById(store, id);
    return [member?.realName, member?.phone, member?.email, member?.city];
  });
  const table = [['Nom', 'Téléphone', 'E-mail', 'Ville'], ...rows];
  const text = table.map((row) => row.map(cell).join(',')).join('\r\n');
  return c.body(text, 200, { 'Content-Type': 'text/csv; charset=utf-8' });
});
