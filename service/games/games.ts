/*
 * Joins the tables and routes of both games into one subject. Its seed builds new rows at each
 * call and starts the first riddle at today's midnight, three hours ahead of UTC.
 */
import type { Subject } from '../store';
import { challenges, seedChallenges, type StoredChallenge } from './challenges';
import { riddles, type RiddleGame, seedGames, today } from './riddles';

interface GameTables {
  challenges: StoredChallenge[];
  riddleGames: RiddleGame[];
  riddleStart: { started_at: string }[];
}

export const games: Subject<GameTables> = {
  seed: () => ({
    challenges: seedChallenges(),
    riddleGames: seedGames(),
    riddleStart: [{ started_at: `${today()}T00:00:00+03:00` }],
  }),
  routes: [
    ['/api/friend-challenges', challenges],
    ['/api/riddles', riddles],
  ],
};
