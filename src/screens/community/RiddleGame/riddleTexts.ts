import type { DailyRiddle, RiddleGuessResult } from '../../../api/riddles';

export const RIDDLE_MAX_ATTEMPTS = 6;
/** In the order in which the clues are revealed. */
export const RIDDLE_CLUE_LABELS = ['Genre', 'Année', 'Titre', 'Pages', 'Auteur', 'Langue'];

export const isOver = ({ status }: DailyRiddle) => status === 'won' || status === 'lost';

const withoutAccents = (text?: string | null): string =>
  (text ?? '').normalize('NFD').replace(/[\u0300-\u036f]/g, '');

const folded = (title: string) => withoutAccents(title).toLowerCase();

/** ’ and ' differ: the service may have refused a right title only for its apostrophe. */
export const isProposed = ({ attempts = [] }: DailyRiddle, title: string) =>
  attempts.some((former) => folded(former) === folded(title));

/**
 * The riddle as a guess has changed it. Null when the answer does not fit the riddle on the phone: a new
 * day has begun, or an earlier guess counted although its answer was lost.
 */
export function afterGuess(
  riddle: DailyRiddle,
  guess: string,
  result: RiddleGuessResult,
): DailyRiddle | null {
  if (result.attempts_count !== (riddle.attempts_count ?? 0) + 1) return null;
  const clue = result.clue_just_revealed;
  return {
    ...riddle,
    attempts: [...(riddle.attempts ?? []), guess],
    attempts_count: result.attempts_count,
    status: result.status,
    streak: result.streak ?? riddle.streak,
    day_in_cycle: result.day_in_cycle ?? riddle.day_in_cycle,
    cycle_history: result.cycle_history ?? riddle.cycle_history,
    xp_awarded: result.xp_awarded ?? riddle.xp_awarded,
    clues_revealed: [...(riddle.clues_revealed ?? []), ...(clue ? [clue] : [])],
    book: result.book ?? riddle.book,
  };
}

export function attemptNumber(riddle: DailyRiddle): number {
  const used = riddle.attempts_count ?? 0;
  return Math.min(isOver(riddle) ? used : used + 1, RIDDLE_MAX_ATTEMPTS);
}

export function shareTextOf({
  id,
  attempts_count: used = 0,
  clues_revealed: clues = [],
}: DailyRiddle) {
  const lines = clues.map((clue, index) => {
    const label = RIDDLE_CLUE_LABELS[index] ?? '';
    let value = withoutAccents(clue);
    if (label === 'Année') value = value.replace(/^publie\s+/i, '');
    if (label === 'Auteur' && value.length === 1) value += '.';
    return `${label} : ${value}`;
  });
  return [
    `BOOK ZORANI' #${id} — ${used}/${RIDDLE_MAX_ATTEMPTS}`,
    '',
    ...lines,
    '',
    'Decouvrez le defi du jour sur Tezi Varandel',
  ].join('\n');
}
