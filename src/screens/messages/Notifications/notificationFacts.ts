import { inOneForm } from '../../../api/client/oneForm';
import { parseJson } from '../../../api/client/parseJson';
import type { Notification, NotificationData } from '../../../api/notifications';
import { counted } from '../../../utils/counted';
import { startOfDay } from '../../../utils/dates';
import { DAY } from '../../../utils/durations';

/** Older notifications hold their data as JSON text, and some hold none. */
export function dataOf({ data }: Notification): NotificationData {
  const found = typeof data === 'string' ? inOneForm(parseJson(data)) : data;
  return typeof found === 'object' && found ? found : {};
}

const VERBS = new Map([
  ['review_like', 'ont aimé votre revue'],
  ['review_comment', 'ont commenté votre revue'],
  ['corvane', 'ont interagi dans vos salons Corvane'],
]);

/** The members that one notification stands for, when there are several. */
export function severalIn(notification: Notification) {
  const { actors, count } = dataOf(notification);
  if (!actors?.length) return null;
  const total = typeof count === 'number' ? count : actors.length;
  return total > 1 ? { actors, total } : null;
}

export function messageOf(notification: Notification): string {
  const several = severalIn(notification);
  if (!several) return notification.body ?? '';
  const first = String(several.actors[0]?.name ?? '').trim() || "Quelqu'un";
  const others = several.total - 1;
  const verb = VERBS.get(notification.type) ?? 'ont interagi avec vous';
  return `${first} et ${counted(others, 'autre')} ${verb}`;
}

const timeOf = ({ created_at }: Notification) => new Date(created_at ?? NaN).getTime();

export interface DateGroup {
  title: string;
  count: number;
  rows: Notification[];
}

export function groupByDate(notifications: Notification[], now: number): DateGroup[] {
  const today = startOfDay(now);
  const since: [title: string, from: number][] = [
    ["Aujourd'hui", today],
    ['Hier', today - DAY],
    ['Cette semaine', today - 7 * DAY],
  ];
  const titleOf = (row: Notification) =>
    since.find(([, from]) => timeOf(row) >= from)?.[0] ?? 'Plus ancien';
  return [...since.map(([title]) => title), 'Plus ancien']
    .map((title) => {
      const rows = notifications.filter((row) => titleOf(row) === title);
      return { title, count: rows.length, rows };
    })
    .filter(({ count }) => count > 0);
}

const TO_RETURN = ['borrow_due', 'borrow_reminder', 'borrow_reminder_push', 'return_destination'];

export function dayRecap(notifications: Notification[], now: number): string[] {
  const today = notifications.filter((row) => timeOf(row) >= startOfDay(now));
  const lineFor = (types: string[], noun: string, rest: string) => {
    const count = today.filter(({ type }) => types.includes(type)).length;
    return count > 0 ? [`${counted(count, noun)} ${rest}`] : [];
  };
  return [
    ...lineFor(TO_RETURN, 'emprunt', 'à rendre'),
    ...lineFor(['review_comment'], 'critique', "d'ami"),
    ...lineFor(['review_like'], 'mention', "J'aime"),
  ];
}
