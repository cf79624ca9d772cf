import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { yearAt } from '../../../utils/dates';
import { useBadges } from '../Profile/spaceData';
import { SuccessSection } from './SuccessSection';

function Section() {
  const { data, isLoading } = useBadges();
  return <SuccessSection badges={data} areBadgesAwaited={isLoading} />;
}

test('badges, experience and days in a row, with the way to the recap', async () => {
  const navigation = await openScreen('Profile', Section);
  await screen.findByText('9 / 14');
  screen.getByText('64% complété');
  screen.getByText('XP total : 1234');
  await screen.findByText('7/30 jours · prochain palier');
  reads('7 jours • | Streak actuel · Record : 30 jours');
  screen.getByText(/^dont \d+ via badges · \d+ via activités$/);
  screen.getByText('9 badges débloqués sur 14');
  reads('Premier emprunt | Emprunter un premier livre. | Débloqué ★');
  reads('Grand lecteur | Emprunter cinquante livres. | 40/50 emprunts');
  reads('Racines | Lire trois livres en malgache. | Verrouillé ☆');
  fireEvent.press(screen.getByRole('button', { name: 'Voir mon récap annuel' }));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'AnnualRecap',
      params: { year: yearAt(Date.now()) },
    }),
  );
});
