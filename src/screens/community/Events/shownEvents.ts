import type { Event } from '../../../api/events';
import { foldText } from '../../../utils/foldText';

const timeOf = ({ date }: Event) => Date.parse(date) || Infinity;
const distanceOf = ({ distance }: Event) => Number(distance ?? Infinity);

export const ORDERS = {
  date: {
    label: 'Date',
    icon: 'calendar',
    compare: (a: Event, b: Event) => rank(timeOf(a), timeOf(b)),
  },
  distance: {
    label: 'Distance',
    icon: 'map-pin',
    compare: (a: Event, b: Event) => rank(distanceOf(a), distanceOf(b)),
  },
  attendees: {
    label: 'Popularité',
    icon: 'users',
    compare: (a: Event, b: Event) => rank(b.attendee_count ?? 0, a.attendee_count ?? 0),
  },
  title: {
    label: 'Titre',
    icon: 'align-left',
    compare: (a: Event, b: Event) => (a.title ?? '').localeCompare(b.title ?? '', 'fr'),
  },
};
export type Order = keyof typeof ORDERS;

// Infinity stands for a missing date or distance, and Infinity - Infinity is NaN: no order at all.
const rank = (a: number, b: number) => (a === b ? 0 : a - b);

/** Searches and sorts on the phone, in the pages loaded so far. */
export function shownEvents(events: Event[], search: string, order: Order): Event[] {
  const wanted = foldText(search.trim());
  const holds = ({ title, location, organizer_name: organizer, description }: Event) =>
    [title, location, organizer, description].some((text) => foldText(text ?? '').includes(wanted));
  return events.filter((event) => !wanted || holds(event)).sort(ORDERS[order].compare);
}
