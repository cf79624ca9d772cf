import type { Mood } from '../../src/api/ownAccount';
import type { YearRecap } from '../../src/api/reading';
import type { Subject } from '../store';
import { goals } from './goals';
import { moods } from './moods';
import { yearOf } from './readingDays';
import { readingSessions } from './readingSessions';
import { recap } from './recap';
import { seedPastRecaps, seedReadingSessions } from './seedReading';

export interface ReadingSession {
  memberId: number;
  ended_at: string;
  duration_ms: number;
  pages: number;
}

interface Goal {
  memberId: number;
  year: number;
  target: number;
}

interface ReadingTables {
  readingSessions: ReadingSession[];
  readingGoals: Goal[];
  moods: Map<number, Mood>;
  /** Recaps of years before the first loans in the tables. */
  pastRecaps: { memberId: number; year: number; recap: YearRecap }[];
}

export const reading: Subject<ReadingTables> = {
  seed: () => ({
    readingSessions: seedReadingSessions(),
    readingGoals: [{ memberId: 1, year: yearOf(Date.now()), target: 40 }],
    moods: new Map([[2, { mood: 'nocturne', quote: null }]]),
    pastRecaps: seedPastRecaps(),
  }),
  routes: [
    ['/api/users/me', readingSessions],
    ['/api/users/me/goal', goals],
    ['/api/users/me/mood', moods],
    ['/api/users/me/recap', recap],
  ],
};
