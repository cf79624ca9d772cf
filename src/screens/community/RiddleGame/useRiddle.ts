/*
 * Loads the riddle of the day and sends guesses for it. A guess passes the local checks, goes out
 * through send, and afterGuess then merges the answer into the stored riddle. The raw result is
 * kept in its own state, because the feedback belongs to this visit while the riddle belongs to
 * the shared record.
 */
import { useState } from 'react';

import { failureOf } from '../../../api/client/errors';
import { riddles, type RiddleGuessResult } from '../../../api/riddles';
import { useToast } from '../../../feedback/useToast';
import { useNewFailure } from '../../../hooks/useNewFailure';
import { useRecord } from '../../../hooks/useRecord';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import { afterGuess, isOver, isProposed, RIDDLE_MAX_ATTEMPTS } from './riddleTexts';

/**
 * An answer that carries no riddle is turned into an unsuccessful one, so that it is not taken for
 * data.
 */
const readToday = async () => {
  const answer = await riddles.today();
  return answer.data?.riddle ? answer : { ...answer, success: false };
};

export function useRiddle() {
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const [result, setResult] = useState<RiddleGuessResult | null>(null);
  const { data, error, isLoading, retry, change } = useRecord(['riddle'], readToday, {
    shows: ['riddle'],
    freshFor: 0,
    refusal: 'Impossible de charger le défi.',
  });
  const riddle = data?.riddle;
  // The last guess is hidden when a new day has begun, or a later guess counted although its answer was lost.
  const isCurrent = result?.attempts_count === riddle?.attempts_count;
  const lastGuess = isCurrent ? result : null;

  useNewFailure(error, (reason) =>
    showToast(
      failureOf(reason) === 'refused' ? reason.message : 'Défi indisponible. Réessayez plus tard.',
      'warning',
    ),
  );

  // Resolves to true when the guess was wrong and the riddle goes on, or when an answer came
  // without data. It is false when a check stops the guess, when send gives null, and when the
  // riddle is won or lost.
  const guess = async (title: string): Promise<boolean> => {
    if (!riddle) return false;
    if (isOver(riddle)) {
      showToast("Vous avez déjà joué aujourd'hui. Revenez demain !", 'warning');
      return false;
    }
    if (isProposed(riddle, title)) {
      showToast('Vous avez déjà proposé ce titre.', 'warning');
      return false;
    }
    const answer = await send(() => riddles.guess(title), {
      refusal: 'Erreur lors de la proposition.',
      failure: () => 'Erreur réseau. Réessayez.',
      tone: 'warning',
    });
    const outcome = answer?.data;
    if (!outcome) return answer !== null;
    const { correct, status, attempts_count: used } = outcome;
    const next = afterGuess(riddle, title, outcome);
    // When the answer does not fit, the stored riddle is left as it is; the toast and the
    // vibration below still tell the outcome.
    if (next) change((known) => ({ ...known, riddle: next }));
    setResult(outcome);
    const isLost = status === 'lost';
    void haptic(correct ? 'success' : isLost ? 'error' : 'light');
    if (correct) showToast(`Trouvé en ${used}/${RIDDLE_MAX_ATTEMPTS} essais !`);
    else if (isLost) showToast('Perdu... le défi change demain.', 'error');
    return !correct && !isLost;
  };

  return { riddle, isLoading, retry, guess, isGuessing: isBusy(), lastGuess };
}
