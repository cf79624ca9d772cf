import type { ActivityTrendPoint } from '../api/reading';
import { generateYearActivity } from '../utils/yearActivity';

export interface WeekDay {
  date: string;
  pages: number;
  /** Monday is 0. */
  weekday: number;
  label: string;
  isToday: boolean;
}

export interface Figure {
  label: string;
  value: string;
  unit: string;
}

const WEEKDAYS = ['Lundi', 'Mardi', 'Mercredi', 'Jeudi', 'Vendredi', 'Samedi', 'Dimanche'];
const MINUTES_PER_PAGE = 2.5;

export const initialOf = (weekday: number) => WEEKDAYS[weekday]?.charAt(0) ?? '';

/** Today is the last day. Without days from the service, it makes up some from the streak. */
export function readingWeek(
  trend: Partial<ActivityTrendPoint>[] | null | undefined,
  streakDays: number,
  today: string,
): WeekDay[] {
  if (trend?.length) {
    return trend.slice(-7).map(({ date, total, label }, index, points) => {
      const day = date || today;
      const weekday = (new Date(`${day}T12:00:00Z`).getUTCDay() + 6) % 7;
      return {
        date: day,
        pages: Number(total) || 0,
        weekday,
        label: label || initialOf(weekday),
        isToday: index === points.length - 1,
      };
    });
  }
  const days = generateYearActivity(today, streakDays).weeks.flat();
  const last = days.findIndex(({ isToday }) => isToday);
  return days.slice(last - 6, last + 1).map(({ date, pages, isToday }, index) => {
    const weekday = (last - 6 + index) % 7;
    return { date, pages, weekday, label: initialOf(weekday), isToday };
  });
}

export function weekFigures(week: WeekDay[], areActions: boolean): Figure[] {
  const total = week.reduce((sum, { pages }) => sum + pages, 0);
  const activeDays = week.filter(({ pages }) => pages > 0).length;
  const most = Math.max(...week.map(({ pages }) => pages));
  const best = week.find(({ pages }) => pages === most);
  const minutes = activeDays && (total * MINUTES_PER_PAGE) / activeDays;
  const bestLabel =
    best && (best.label.length <= 3 ? best.label : WEEKDAYS[best.weekday]?.slice(0, 3));
  return [
    { label: 'Cette semaine', value: String(total), unit: areActions ? 'actions' : 'pages' },
    {
      label: 'Meilleur jour',
      value: bestLabel ?? '—',
      unit: best ? `${best.pages} ${areActions ? 'act.' : 'p'}` : '',
    },
    minutes < 60
      ? { label: 'Session moy.', value: String(Math.round(minutes)), unit: 'min' }
      : { label: 'Session moy.', value: `${(Math.round(minutes / 6) / 10).toFixed(1)}h`, unit: '' },
  ];
}
