/*
 * Runs a daily riddle in which a member has six guesses to find a book. The time since the stored
 * start gives the riddle's number, which in turn picks the answer and the member's game. A guess
 * is checked, stored and scored, and both routes then report the member's standing in a series of
 * consecutive days. A game enters the store with its first accepted guess, so looking at the
 * riddle writes nothing.
 */
import { Hono } from 'hono';

import type { CycleDay, DailyRiddle, RiddleGuessResult } from '../../src/api/riddles';
import { calendarDay } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import type { Title } from '../books/books';
import { folded } from '../folded';
import { ok, readTexts, refuse } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';

/**
 * XP and the clues have one entry for each attempt, so a change here must be made there too.
 */
const MOST_ATTEMPTS = 6;
const CYCLE_DAYS = 10;
const XP = [50, 40, 30, 20, 15, 10];
const XP_OF_CYCLE = 100;

export interface RiddleGame {
  riddleId: number;
  memberId: number;
  attempts: string[];
  status: 'playing' | 'won' | 'lost';
}

/** The number of the demo's first riddle. Games of earlier ones are in the seed. */
const FIRST_RIDDLE = 120;

const ANSWERS = ['Candide', 'Bel-Ami', 'Germinal', 'Le Petit Prince', "L'Étranger"];

/** The date in Madagascar, where a riddle begins at midnight. */
export const today = () => calendarDay(Date.now());

/**
 * Whole days since the start are added to the first number: 30 hours after it, 1.25 is floored to
 * 1 and the riddle is 121.
 */
const riddleOfToday = ({ riddleStart }: Store) =>
  FIRST_RIDDLE + Math.floor((Date.now() - Date.parse(riddleStart[0]?.started_at ?? '')) / DAY);

/**
 * Names without a title in the store are dropped, and the rest take turns. With all five known,
 * riddle 126 gives 6 % 5 = 1, Bel-Ami. The number must not be below FIRST_RIDDLE, as the index
 * would be negative.
 */
function answerOf({ titles }: Store, riddleId: number): Title {
  const known = ANSWERS.flatMap((name) => titles.find(({ title }) => title === name) ?? []);
  return known[(riddleId - FIRST_RIDDLE) % known.length] as Title;
}

/** In the order in which wrong guesses reveal them. */
const cluesTo = ({ genre, published_year, title, pages, author, language }: Title): string[] => [
  genre ?? 'Inconnu',
  `Publié en ${published_year ?? '?'}`,
  `${title[0]}… en ${title.length} signes`,
  `${pages ?? '?'} pages`,
  author?.[0] ?? '?',
  language ?? 'Français',
];

/** The days of the member's running series, this riddle's included once it is over. */
function cycleOf(store: Store, { id }: Account, riddleId: number): CycleDay[] {
  const over = new Map(
    store.riddleGames
      .filter(({ memberId, status }) => memberId === id && status !== 'playing')
      .map((game) => [game.riddleId, game.status]),
  );
  // While today's riddle is open the series is measured up to yesterday, so an unfinished day does
  // not break it. Lost games keep it going as well as won ones.
  let first = over.has(riddleId) ? riddleId : riddleId - 1;
  const last = first;
  while (over.has(first - 1)) first -= 1;
  if (!over.has(last)) return [];
  // With riddles 117 to 119 over and 120 open, last is 119, first is 117 and the length is 3.
  const length = last - first + 1;
  // A full series ends, and the next day begins another one.
  const inCycle = length % CYCLE_DAYS || (last === riddleId ? CYCLE_DAYS : 0);
  // Only the days since the last full series are listed: after 12 days in a row, the last 2.
  return Array.from({ length: inCycle }, (_, index) => ({
    day_in_cycle: index + 1,
    status: over.get(last - inCycle + 1 + index) ?? '',
  }));
}

/**
 * Reads the series from the store, so a game must be stored and have its new status before this is
 * called. A win at the second attempt gives XP[1], 40 points. Ending the tenth day adds 100, even
 * when that riddle is lost. The book is included only once the game is over.
 */
function standing(store: Store, member: Account, game: RiddleGame) {
  const days = cycleOf(store, member, game.riddleId);
  const isOver = game.status !== 'playing';
  const day = isOver || days.length === 0 ? days.length : days.length + 1;
  const xp = game.status === 'won' ? (XP[game.attempts.length - 1] ?? 0) : 0;
  const { title, author, cover_url, genre, language } = answerOf(store, game.riddleId);
  return {
    streak: day,
    day_in_cycle: day,
    cycle_history: days,
    xp_awarded: xp + (isOver && day === CYCLE_DAYS ? XP_OF_CYCLE : 0),
    ...(isOver && { book: { title, author, cover_url, genre, language } }),
  };
}

/**
 * A new game is returned without being stored; the guess route stores it.
 */
function gameOf(store: Store, member: Account): RiddleGame {
  const riddleId = riddleOfToday(store);
  const known = store.riddleGames.find(
    (game) => game.riddleId === riddleId && game.memberId === member.id,
  );
  return known ?? { riddleId, memberId: member.id, attempts: [], status: 'playing' };
}

/**
 * The last attempt of a won game is the right one, so it reveals no clue.
 */
const wrongGuesses = ({ attempts, status }: RiddleGame) =>
  attempts.length - (status === 'won' ? 1 : 0);

export const riddles = new Hono<MemberEnv>();
riddles.use(membersOnly);

riddles.get('/today', (c) => {
  const { store, member } = c.var;
  const game = gameOf(store, member);
  const riddle: DailyRiddle = {
    id: game.riddleId,
    date: today(),
    status: game.status,
    attempts_count: game.attempts.length,
    attempts: game.attempts,
    clues_revealed: cluesTo(answerOf(store, game.riddleId)).slice(0, wrongGuesses(game)),
    total_players: store.riddleGames.filter(({ riddleId }) => riddleId === game.riddleId).length,
    ...standing(store, member, game),
  };
  return ok(c, { riddle });
});

riddles.post('/today/guess', async (c) => {
  const { store, member } = c.var;
  const { guess } = await readTexts(c, 'guess');
  const title = guess.trim();
  const game = gameOf(store, member);
  // The refusals come before any write, so a refused guess changes nothing and costs no attempt.
  if (!title) return refuse(c, 400, 'Proposez un titre.');
  if (game.status !== 'playing') {
    return refuse(c, 409, "Vous avez déjà joué aujourd'hui. Revenez demain !");
  }
  if (game.attempts.some((former) => folded(former) === folded(title))) {
    return refuse(c, 409, 'Vous avez déjà proposé ce titre.');
  }
  // No attempts yet means that gameOf has just made this game. A stored game has at least one, so
  // it is not pushed twice.
  if (game.attempts.length === 0) store.riddleGames.push(game);
  const answer = answerOf(store, game.riddleId);
  const correct = folded(title) === folded(answer.title);
  game.attempts = [...game.attempts, title];
  if (correct) game.status = 'won';
  else if (game.attempts.length >= MOST_ATTEMPTS) game.status = 'lost';
  const outcome = standing(store, member, game);
  if (outcome.xp_awarded > 0) {
    const awarded_at = new Date().toISOString();
    store.awards.push({
      memberId: member.id,
      badge_key: null,
      xp_points: outcome.xp_awarded,
      awarded_at,
    });
  }
  // The clue's index is the number of wrong guesses less one: the first wrong guess reveals the
  // genre.
  const result: RiddleGuessResult = {
    correct,
    status: game.status,
    attempts_count: game.attempts.length,
    clue_just_revealed: correct ? null : cluesTo(answer)[game.attempts.length - 1],
    ...outcome,
  };
  return ok(c, result);
});

/** The first member has played on the three days before. */
export const seedGames = (): RiddleGame[] =>
  (['won', 'lost', 'won'] as const).map((status, index) => ({
    riddleId: FIRST_RIDDLE - 3 + index,
    memberId: 1,
    attempts: ['Nana'],
    status,
  }));
