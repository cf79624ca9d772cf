import type { Book } from './books';
import { api } from './client/api';
import { changing } from './client/changing';
import { saysNow } from './client/proofs';

export interface CycleDay {
  day_in_cycle: number;
  status: 'won' | 'lost' | (string & {});
}

export interface DailyRiddle {
  id: number;
  date?: string;
  /** "won" or "lost" once it is over. */
  status?: string;
  attempts_count?: number;
  /** The titles proposed, the right one included. */
  attempts?: string[];
  clues_revealed?: string[];
  /** The member's day in a series of ten; 0 without one. */
  streak?: number;
  day_in_cycle?: number;
  cycle_history?: CycleDay[];
  xp_awarded?: number;
  total_players?: number;
  /** The answer, once it is over. */
  book?: Partial<Book>;
}

export interface RiddleGuessResult extends Pick<
  DailyRiddle,
  'streak' | 'day_in_cycle' | 'cycle_history' | 'xp_awarded' | 'book'
> {
  correct: boolean;
  status: string;
  attempts_count: number;
  clue_just_revealed?: string | null;
}

export const riddles = {
  today: () => api.get<{ riddle?: DailyRiddle }>('/api/riddles/today'),
  guess: (guess: string) =>
    changing('riddle', 'challenges').post<RiddleGuessResult>(
      '/api/riddles/today/guess',
      { guess },
      {
        proof: saysNow(riddles.today, ({ riddle }) => riddle?.attempts?.includes(guess)),
      },
    ),
};
