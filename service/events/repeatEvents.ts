import { randomUUID } from 'node:crypto';

import { calendarDay } from '../../src/utils/dates';
import { isOver } from '../../src/utils/eventRules';
import type { Store } from '../store';
import type { StoredEvent } from './events';

/** Months and days from one date to the next. */
const STEPS = { none: [0, 0], weekly: [0, 7], biweekly: [0, 14], monthly: [1, 0], yearly: [12, 0] };

/** The event's dates when it next takes place. A monthly event on the 31st leaves out shorter months. */
function nextDays(event: StoredEvent) {
  const first = new Date(event.date);
  const [months = 0, days = 0] = STEPS[event.recurrence];
  for (let count = 1; ; count += 1) {
    const next = new Date(first);
    next.setUTCMonth(first.getUTCMonth() + count * months, first.getUTCDate() + count * days);
    if (months > 0 && next.getUTCDate() !== first.getUTCDate()) continue;
    const moved = (day: string | null) =>
      day && calendarDay(Date.parse(day) + next.getTime() - first.getTime());
    const found = {
      date: calendarDay(next),
      date_end: moved(event.date_end),
      registration_deadline: moved(event.registration_deadline),
    };
    if (!isOver(found, Date.now())) return found;
  }
}

/** Moves repeated events to their next date. The past date stays as an event of its own, with its attendees. */
export function repeatEvents(store: Store): void {
  for (const event of [...store.events]) {
    if (event.recurrence === 'none' || !isOver(event, Date.now())) continue;
    const next = nextDays(event);
    if (event.recurrence_end && next.date > event.recurrence_end) continue;
    store.events.push({ ...event, uuid: randomUUID(), recurrence: 'none' });
    Object.assign(event, next, { attendeeIds: [], comments: [] });
  }
}
