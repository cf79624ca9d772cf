import type { Event, EventInput, Recurrence } from '../../../api/events';
import type { FormErrors } from '../../../hooks/useForm';
import { calendarDay } from '../../../utils/dates';
import { allowsComments, isFree } from '../../../utils/eventRules';
import { hoursOf } from '../shared/eventTexts';

export interface EventFields {
  title: string;
  description: string;
  date: string;
  date_end: string;
  time_start: string;
  time_end: string;
  location: string;
  location_url: string;
  max_attendees: string;
  recurrence: Recurrence;
  recurrence_end: string;
  contact_organizer: string;
  allow_comments: boolean;
  is_free: boolean;
  price: string;
  registration_deadline: string;
  cancellation_deadline_days: string;
}

export function fieldsOf(event: Partial<Event> | null): EventFields {
  const {
    title,
    description,
    location,
    location_url: link,
    max_attendees: most,
    recurrence,
    contact_organizer: contact,
    price,
    cancellation_deadline_days: days,
  } = event ?? {};
  return {
    title: title ?? '',
    description: description ?? '',
    date: calendarDay(event?.date),
    date_end: calendarDay(event?.date_end),
    time_start: hoursOf(event?.time_start),
    time_end: hoursOf(event?.time_end),
    location: location ?? '',
    location_url: link ?? '',
    max_attendees: most ? String(most) : '',
    recurrence: recurrence ?? 'none',
    recurrence_end: calendarDay(event?.recurrence_end),
    contact_organizer: contact ?? '',
    allow_comments: allowsComments(event ?? {}),
    is_free: isFree(event ?? {}),
    price: price ?? '',
    registration_deadline: calendarDay(event?.registration_deadline),
    cancellation_deadline_days: String(days ?? 1),
  };
}

/** Also reads "1 000" and "1.000". */
const numberIn = (text: string): number | null => {
  const number = parseInt(text.replace(/[\s.,](?=\d{3}\b)/g, ''), 10);
  return Number.isNaN(number) ? null : number;
};

export const inputOf = (fields: EventFields): EventInput => ({
  title: fields.title.trim(),
  description: fields.description,
  date: fields.date,
  date_end: fields.date_end || null,
  time_start: fields.time_start || null,
  time_end: fields.time_end || null,
  location: fields.location || null,
  location_url: fields.location_url || null,
  max_attendees: numberIn(fields.max_attendees),
  recurrence: fields.recurrence,
  recurrence_end: fields.recurrence_end || null,
  contact_organizer: fields.contact_organizer.trim() || null,
  allow_comments: fields.allow_comments,
  is_free: fields.is_free,
  price: fields.is_free ? null : fields.price.trim(),
  registration_deadline: fields.registration_deadline || null,
  cancellation_deadline_days: numberIn(fields.cancellation_deadline_days) ?? 1,
});

const END_DATE_TOO_EARLY = 'La date de fin ne peut pas être antérieure à la date de début.';
const END_TIME_TOO_EARLY = "L'heure de fin ne peut pas être antérieure à l'heure de début.";
const END_TIME_TOO_EARLY_THAT_DAY =
  "L'heure de fin ne peut pas être antérieure à l'heure de début (même jour).";

/** An event that ends after midnight needs an end date. */
export function wrongEnds(fields: EventFields): FormErrors<EventFields> {
  const { date, date_end: end, time_start: start, time_end: stop } = fields;
  const isOneDay = !end || end === date;
  return {
    ...(date && end && end < date && { date_end: END_DATE_TOO_EARLY }),
    ...(isOneDay && start && stop && stop < start && { time_end: END_TIME_TOO_EARLY }),
  };
}

/** A toast shows the first problem. */
export function problemsOf(
  fields: EventFields,
  isNew: boolean,
  now: number,
): FormErrors<EventFields> {
  const ends = wrongEnds(fields);
  const isPast = isNew && fields.date < calendarDay(now);
  return {
    ...(!fields.title.trim() && { title: 'Le titre est obligatoire' }),
    ...(!fields.date
      ? { date: 'La date est obligatoire' }
      : isPast && { date: 'La date de début ne peut pas être dans le passé.' }),
    ...ends,
    ...(ends.time_end && fields.date_end && { time_end: END_TIME_TOO_EARLY_THAT_DAY }),
  };
}

export const isWritten = (fields: EventFields): boolean =>
  fields.recurrence !== 'none' ||
  [
    fields.title,
    fields.date,
    fields.date_end,
    fields.location,
    fields.description,
    fields.time_start,
    fields.time_end,
    fields.location_url,
    fields.max_attendees,
    fields.recurrence_end,
  ].some(Boolean);
