import { failureOf } from '../../../api/client/errors';
import { rewards as calls } from '../../../api/rewards';
import { useToast } from '../../../feedback/useToast';
import { useNewFailure } from '../../../hooks/useNewFailure';
import { useRecord } from '../../../hooks/useRecord';
import { failureText } from '../../../hooks/useSend';
import { NETWORK_ERROR } from './entries';

/** Without a list, the answer does not mean that there are no games. */
async function askForGames() {
  const answer = await calls.list();
  return { ...answer, success: answer.success && Array.isArray(answer.data) };
}

/** An answer without a list is shown in detail, to help mend the service. */
async function askForBadges() {
  const answer = await calls.badges();
  if (answer.success && Array.isArray(answer.data)) return answer;
  const message = `Réponse inattendue: success=${answer.success}, data=${typeof answer.data}`;
  console.warn('[AdminGamification] loadBadges:', message);
  return { ...answer, success: false, message };
}

export function useGameData() {
  const { showToast } = useToast();
  const games = useRecord(['admin', 'games'], askForGames, {
    shows: ['challenges games'],
    refusal: 'Impossible de charger les jeux',
  });
  const badges = useRecord(['admin', 'badges'], askForBadges, { shows: ['challenges badges'] });
  const xpRules = useRecord(['admin', 'xpRules'], calls.xpRules, { shows: ['challenges xpRules'] });
  const settings = useRecord(['admin', 'gameSettings'], calls.settings, { onlyNew: true });

  useNewFailure(games.error, (error) =>
    showToast(
      failureText(error, () => NETWORK_ERROR),
      'error',
    ),
  );
  useNewFailure(badges.error, (error) => {
    if (failureOf(error) === 'refused') return;
    console.warn('[AdminGamification] loadBadges error:', error.message);
    showToast(`Erreur chargement badges: ${error.message || 'Erreur inconnue'}`, 'error');
  });

  return { games, badges, xpRules, settings };
}

export type GameRecord<Name extends 'games' | 'badges' | 'xpRules' | 'settings'> = ReturnType<
  typeof useGameData
>[Name];
