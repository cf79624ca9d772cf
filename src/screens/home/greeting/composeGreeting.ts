import { DAY, HOUR } from '../../../utils/durations';
import {
  GREETINGS,
  SUGGESTIONS,
  type Mood,
  type Season,
  type SuggestionTopic,
} from './greetingTexts';

type Maybe<T> = T | null | undefined;

export interface GreetingInput {
  firstName?: Maybe<string>;
  joinedAt?: Maybe<string>;
  totalBorrows?: Maybe<number>;
  streakDays?: Maybe<number>;
  /** The visit before this one. */
  lastSeen?: Maybe<string>;
  booksReadThisYear?: Maybe<number>;
  readingGoal?: Maybe<{
    target_books?: Maybe<number>;
    target?: Maybe<number>;
    goal?: Maybe<number>;
  }>;
  recentlyFinishedBook?: Maybe<FinishedBook>;
}

interface FinishedBook {
  title?: Maybe<string>;
  book_title?: Maybe<string>;
  returnedAt?: Maybe<string>;
  returned_at?: Maybe<string>;
  updated_at?: Maybe<string>;
  due_date?: Maybe<string>;
}

export interface Greeting {
  kicker: string;
  headline: (firstName?: string) => string;
  subline: string;
  emoji: string;
}

type TimeOfDay = 'night' | 'morning' | 'noon' | 'afternoon' | 'evening';

const EMOJI: Record<TimeOfDay, string> = {
  night: '🌙',
  morning: '☕',
  noon: '☀️',
  afternoon: '📖',
  evening: '🌇',
};

export function getTimeOfDay(date: Date): TimeOfDay {
  const hour = date.getHours();
  if (hour < 6 || hour >= 22) return 'night';
  if (hour < 11) return 'morning';
  if (hour < 14) return 'noon';
  return hour < 18 ? 'afternoon' : 'evening';
}

const SEASONS = ['winter', 'spring', 'summer', 'autumn'] as const;
const seasonOf = (date: Date): Season =>
  SEASONS[Math.floor(((date.getMonth() + 1) % 12) / 3)] ?? 'winter';

const wholeDays = (from: Maybe<string>, to: number) =>
  Math.floor((to - Date.parse(from ?? '')) / DAY);

function recentFinish(book: Maybe<FinishedBook>, now: number): string | undefined {
  const at = book?.returnedAt || book?.returned_at || book?.updated_at || book?.due_date;
  const hours = (now - Date.parse(at || '')) / HOUR;
  return hours >= 0 && hours <= 48 ? book?.title || book?.book_title || 'ce livre' : undefined;
}

function readMember(input: GreetingInput, now: Date) {
  const time = now.getTime();
  const { readingGoal: goal, joinedAt } = input;
  const streak = input.streakDays ?? 0;
  const booksRead = input.booksReadThisYear ?? 0;
  const target = goal?.target_books ?? goal?.target ?? goal?.goal ?? 0;
  const title = recentFinish(input.recentlyFinishedBook, time);
  const isAtRisk = streak >= 2 && wholeDays(input.lastSeen, time) >= 1;
  const isNewcomer =
    (joinedAt ? wholeDays(joinedAt, time) : 0) <= 7 && (input.totalBorrows ?? 0) < 3;
  const isWeekend = now.getDay() % 6 === 0;

  // The mood is that of the first rule that holds and has one. So is the suggestion's topic.
  const rules: [holds: boolean, mood: Mood | null, topic: SuggestionTopic | null][] = [
    [target > 0 && booksRead >= target, 'celebration', null],
    [target > 0 && booksRead === target - 1, 'motivation', 'lastBookOfGoal'],
    [title !== undefined, 'discovery', 'finishedBook'],
    [isAtRisk, 'gentle_nudge', 'streakAtRisk'],
    [streak >= 3, 'encouragement', 'streak'],
    [isNewcomer, 'welcome', 'newcomer'],
    [isWeekend, null, 'weekend'],
  ];
  const holding = rules.filter(([holds]) => holds);
  const mood = holding.find(([, value]) => value)?.[1] ?? 'chill';
  const topic = holding.find(([, , value]) => value)?.[2] ?? seasonOf(now);
  return { mood, topic, values: { streak, booksRead, title } };
}

const codesOf = (text: string) =>
  Array.from({ length: text.length }, (_, at) => text.charCodeAt(at)).reduce((a, b) => a + b, 0);

/** A member reads another sentence every third day, and another suggestion every seventh. */
export function composeGreeting(input: GreetingInput, now: Date): Greeting {
  const name = input.firstName || 'lecteur';
  const { mood, topic, values } = readMember(input, now);

  const turn = Math.floor(now.getTime() / DAY) + codesOf(name);
  const templates = GREETINGS[mood];
  const suggestions = SUGGESTIONS[topic];
  const template = templates[(Math.floor(turn / 3) + mood.length + 17) % templates.length] ?? '';
  const suggestion = suggestions[(Math.floor(turn / 7) + 13) % suggestions.length] ?? '';
  const headline = `${template} ${suggestion}`
    .replace(/\{(\w+)\}/g, (_, key) => String({ name, ...values }[key as 'name'] ?? ''))
    // Members may write braces in their names, and titles may hold some.
    .replace(/\{[^}]*\}/g, '')
    .replace(/\s+/g, ' ')
    .trim();
  return {
    kicker: 'Pour vous',
    headline: () => headline,
    subline: '',
    emoji: EMOJI[getTimeOfDay(now)],
  };
}
