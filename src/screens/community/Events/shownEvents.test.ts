import type { Event } from '../../../api/events';
import { type Order, shownEvents } from './shownEvents';

const events = [
  { title: 'Émaux', date: '2026-07-02', distance: 3, attendee_count: 4 },
  { title: 'Bal', date: '', distance: null, location: 'Anosy' },
  { title: 'Conte', date: '2026-06-15', attendee_count: 12, organizer_name: 'Miora' },
  { title: 'Atelier', distance: 0, attendee_count: 1, description: 'Reliure' },
] as Event[];
const titles = (search: string, order: Order) =>
  shownEvents(events, search, order)
    .map(({ title }) => title)
    .join(' ');

test.each<[Order, string]>([
  ['date', 'Conte Émaux Bal Atelier'],
  ['distance', 'Atelier Émaux Bal Conte'],
  ['attendees', 'Conte Émaux Atelier Bal'],
  ['title', 'Atelier Bal Conte Émaux'],
])('by %s, what is not known comes last', (order, shown) => {
  expect(titles(' ', order)).toBe(shown);
});

test.each([
  ['ANOSY ', 'Bal'],
  ['miora', 'Conte'],
  ['emaux', 'Émaux'],
  ['reli', 'Atelier'],
  ['rien', ''],
])('a search for "%s"', (search, found) => expect(titles(search, 'date')).toBe(found));
