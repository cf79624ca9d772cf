import type { Event } from '../api/events';
import { calendarDay, type Moment } from './dates';
import { DAY } from './durations';

type Registration = Pick<Event, 'my_registration' | 'my_registration_status'>;
type Places = Registration & Pick<Event, 'max_attendees' | 'attendee_count'>;
type Days = Pick<Event, 'date' | 'date_end'>;

export const isRegistered = (event: Registration): boolean =>
  [event.my_registration, event.my_registration_status].includes('confirmed');

export const isFull = (event: Places): boolean =>
  !!event.max_attendees &&
  (event.attendee_count ?? 0) >= event.max_attendees &&
  !isRegistered(event);

/** Events end with their last day in Madagascar's time. */
export function isOver({ date, date_end: end }: Days, now: Moment): boolean {
  const lastDay = calendarDay(end || date);
  return lastDay !== '' && lastDay < calendarDay(now);
}

export const daysLeft = ({ date }: Pick<Event, 'date'>, now: Moment): number =>
  (Date.parse(calendarDay(date)) - Date.parse(calendarDay(now))) / DAY;

/** "Demain", "Dans 3j", or "" if the event began before today or is more than a week away. */
export function soonText(event: Pick<Event, 'date'>, now: Moment): string {
  const days = daysLeft(event, now);
  if (!(days >= 0 && days <= 7)) return '';
  return ["Aujourd'hui", 'Demain'][days] ?? `Dans ${days}j`;
}

// Older events lack these flags: they allow comments and are free.
export const allowsComments = (event: Pick<Event, 'allow_comments'>) =>
  !!(event.allow_comments ?? true);
export const isFree = (event: Pick<Event, 'is_free'>) => !!(event.is_free ?? true);
