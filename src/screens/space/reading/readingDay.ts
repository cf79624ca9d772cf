import type { ReadingHeatmapDay } from '../../../api/readingSessions';
import {
  formatDayLabelLong,
  shortMonthLabel,
  type DayFigures,
  type YearActivityCell,
} from '../../../utils/yearActivity';
import { durationText } from './stopwatch';

type Day = Pick<YearActivityCell, 'date' | 'pages' | 'durationMs'>;

export const figuresByDay = (days: ReadingHeatmapDay[]): DayFigures =>
  Object.fromEntries(
    days.map(({ date, pages, duration_ms: durationMs }) => [date, { pages, durationMs }]),
  );

export function shadeOf({ pages, durationMs }: Day) {
  if (pages > 30) return 'strong';
  if (pages > 10) return 'medium';
  if (pages > 0) return 'light';
  return durationMs > 0 ? 'faint' : 'none';
}

const timeOf = ({ durationMs }: Day) => `${durationText(durationMs, "moins d'1 min")} de lecture`;

export function dayLabel(day: Day): string {
  const date = formatDayLabelLong(day.date);
  if (day.pages > 0) return `${date}, ${day.pages} ${day.pages === 1 ? 'page lue' : 'pages lues'}`;
  return day.durationMs > 0 ? `${date}, ${timeOf(day)}, 0 page` : `${date}, pas de lecture`;
}

export function dayStory(day: Day): string {
  const date = formatDayLabelLong(day.date);
  if (day.pages > 0)
    return `${date} — ${day.pages} ${day.pages === 1 ? 'page lue' : 'pages lues'}.`;
  return day.durationMs > 0
    ? `${date} — ${timeOf(day)}, 0 page comptée.`
    : `${date} — pas de lecture ce jour-là.`;
}

/** A month's name stands above its first week. The first column has none. */
export function monthLabels(weeks: YearActivityCell[][]): { column: number; label: string }[] {
  const months = weeks.map(([monday]) => Number(monday?.date.slice(5, 7)));
  return months.flatMap((month, column) =>
    column > 0 && month !== months[column - 1] ? [{ column, label: shortMonthLabel(month) }] : [],
  );
}
