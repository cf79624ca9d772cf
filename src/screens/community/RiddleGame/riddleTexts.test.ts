/*
 * Checks the riddle helpers on plain objects, without screen or service: comparing titles,
 * counting attempts, merging a guess and building the shared text.
 */
import { afterGuess, attemptNumber, isProposed, shareTextOf } from './riddleTexts';

const riddle = { id: 7, attempts_count: 1, attempts: ['Émile'], clues_revealed: ['Roman'] };

test('a title is proposed again whatever its accents and capitals', () => {
  expect(isProposed(riddle, 'EMILE')).toBe(true);
  expect(isProposed(riddle, 'Émile ou')).toBe(false);
  expect(isProposed({ ...riddle, attempts: ['L’Étranger'] }, "L'Étranger")).toBe(false);
});

// An open riddle is at the attempt after those used, 0 + 1 = 1; one that is over stays at the
// last, 2 or 6.
test.each([
  [{ id: 1 }, 1],
  [{ id: 1, attempts_count: 2, status: 'won' }, 2],
  [{ id: 1, attempts_count: 6, status: 'lost' }, 6],
])('%j is at attempt %d', (game, attempt) => expect(attemptNumber(game)).toBe(attempt));

test('a guess joins the riddle that it was made for, and no other', () => {
  const result = {
    correct: false,
    status: 'playing',
    attempts_count: 2,
    clue_just_revealed: '1762',
  };
  expect(afterGuess(riddle, 'Zadig', result)).toMatchObject({
    attempts: ['Émile', 'Zadig'],
    clues_revealed: ['Roman', '1762'],
  });
  // The riddle has 1 attempt used, so only an answer that counts 2 fits it.
  expect(afterGuess(riddle, 'Zadig', { ...result, attempts_count: 1 })).toBeNull();
});

test('what is shared', () => {
  // The double space and the lone É matter: the whole gap goes with "Publié", and É becomes E
  // before the full stop is added.
  const clues = ['Poésie', 'Publié  en 1950', 'C…', '120 pages', 'É'];
  expect(shareTextOf({ ...riddle, attempts_count: 6, clues_revealed: clues })).toBe(
    `BOOK ZORANI' #7 — 6/6

Genre : Poesie
Année : en 1950
Titre : C…
Pages : 120 pages
Auteur : E.

Decouvrez le defi du jour sur Tezi Varandel`,
  );
});
