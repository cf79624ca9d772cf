import { DAY } from '../../../utils/durations';
import { seededRandom } from '../../../utils/pickDaily';

const SPOTLIGHT_SLOT_WEEKDAYS = [1, 3, 5];

export const SPOTLIGHT_SLOT_LABELS: Record<number, string> = {
  1: 'lundi',
  3: 'mercredi',
  5: 'vendredi',
};

/** All phones show the same writer, chosen by the place in this list: keep the order. */
export const MALAGASY_AUTHOR_NAMES = [
  'Jean-Joseph Rabearivelo',
  'Ny Avana Ramanantoanina',
  'Dox',
  'Clarisse Ratsifandrihamanana',
  'Rodlish',
  'Samuel Ratany',
  'Emilson Daniel Andriamalala',
  'Raombana',
  'Justin Rainizanabololona',
  'Flavien Ranaivo',
] as const;

interface SpotlightSlot {
  /** Three a week, counted from 1 January 2024; negative before. */
  index: number;
  start: Date;
  next: Date;
  weekday: number;
}

export interface Turn {
  name: string;
  slot: SpotlightSlot;
}

const FIRST_MONDAY = Date.UTC(2024, 0, 1) / DAY;

const isStart = (date: Date) => SPOTLIGHT_SLOT_WEEKDAYS.includes(date.getDay());

export function getSpotlightSlot(date: Date): SpotlightSlot {
  const daysOn = (days: number) =>
    new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);
  const start = [0, -1, -2].map(daysOn).find(isStart)!;
  const next = [1, 2, 3].map(daysOn).find(isStart)!;
  const weekday = start.getDay();
  // In UTC every day has 24 hours.
  const day = Date.UTC(start.getFullYear(), start.getMonth(), start.getDate()) / DAY;
  const week = Math.floor((day - FIRST_MONDAY) / 7);
  return { index: week * 3 + SPOTLIGHT_SLOT_WEEKDAYS.indexOf(weekday), start, next, weekday };
}

const COUNT = MALAGASY_AUTHOR_NAMES.length;
const drawnPlace = (index: number) => Math.floor(seededRandom(index * 31 + 7)() * COUNT);

/** Whose turn it is, the same on every phone. */
export function pickMalagasyAuthor(date: Date): Turn {
  const slot = getSpotlightSlot(date);
  const { index } = slot;
  let place = drawnPlace(index);
  if (place === drawnPlace(index - 1)) {
    const step = 1 + Math.floor(seededRandom(index * 53 + 11)() * (COUNT - 1));
    place = (place + step) % COUNT;
  }
  return { name: MALAGASY_AUTHOR_NAMES[place]!, slot };
}

/** A random writer who is not among `names`, or the first of the list when all are. */
export function pickMalagasyAuthorExcluding(names: readonly string[] = []): string {
  const excluded = new Set(names.map((name) => name.toLowerCase()));
  const others = MALAGASY_AUTHOR_NAMES.filter((name) => !excluded.has(name.toLowerCase()));
  return others[Math.floor(Math.random() * others.length)] ?? MALAGASY_AUTHOR_NAMES[0];
}
