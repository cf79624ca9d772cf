import { parseJson } from '../api/client/parseJson';

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const textIn = (value: unknown) => (value ? String(value) : '');

/** Older relay points keep their hours as a list of days, or as a record by day. Null for anything else. */
export function hoursLine(hours: unknown): string | null {
  const value = typeof hours === 'string' ? parseJson(hours) : hours;
  if (!isRecord(value)) return null;
  const days: [day: string, hours: string][] = Array.isArray(value)
    ? value.filter(isRecord).map((item) => [textIn(item.day), textIn(item.hours || item.opening)])
    : Object.entries(value).map(([day, span]) => [
        day,
        isRecord(span) ? `${textIn(span.open)}-${textIn(span.close)}` : textIn(span),
      ]);
  return days.map(([day, span]) => `${day}: ${span}`).join(', ') || null;
}
