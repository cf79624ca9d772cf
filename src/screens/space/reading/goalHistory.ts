import { serviceTime } from '../../../api/client/clock';
import { readNote, writeNote } from './ownNotes';

const MOST_KEPT = 50;

export interface GoalChange {
  at: string;
  target: number;
}

interface GoalHistory {
  year: string;
  entries: GoalChange[];
}

export async function loadGoalHistory(year: number): Promise<GoalChange[]> {
  const kept = await readNote<Partial<GoalHistory>>('goal-history');
  return kept?.year === String(year) && Array.isArray(kept.entries) ? kept.entries : [];
}

export async function appendGoalChange(target: number, year: number): Promise<GoalChange[]> {
  const known = await loadGoalHistory(year);
  if (known.at(-1)?.target === target) return known;
  const entries = [...known, { at: new Date(serviceTime()).toISOString(), target }].slice(
    -MOST_KEPT,
  );
  await writeNote('goal-history', { year: String(year), entries } satisfies GoalHistory);
  return entries;
}
