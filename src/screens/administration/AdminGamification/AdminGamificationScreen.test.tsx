import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminGamificationScreen } from './AdminGamificationScreen';

const open = () =>
  openScreen('AdminGamification', AdminGamificationScreen, { phone: '034 00 000 06' });
const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

test('rewards that could not be read are not written over', async () => {
  let isCut = true;
  const asked = interrupt((request) =>
    isCut && request.endsWith('GET /api/games/admin/summer-10/rewards')
      ? Response.json({ success: false })
      : undefined,
  );
  const written = () => asked.filter((request) => request.startsWith('PUT'));
  await open();
  await press('Éditer le jeu Un été de lecture');
  await screen.findByText(/^Les récompenses n'ont pas pu être lues/);
  await press('Enregistrer les modifications');
  await screen.findByText('Jeu mis à jour');
  expect(written()).toEqual([]);

  isCut = false;
  await press('Éditer le jeu Trois livres en malgache');
  await waitFor(() => expect(screen.getByPlaceholderText('ex: game_summer_10')).toHaveProp('value', 'roots'));
  await press('Enregistrer les modifications');
  await waitFor(() => expect(written()).toEqual(['PUT /api/games/admin/malagasy-3/rewards']));
});

test('a refused switch falls back, and a new badge joins the list', async () => {
  interrupt((request) =>
    request.endsWith('/publish') ? Response.json({ success: false, message: 'Non.' }) : undefined,
  );
  await open();
  const publish = () => screen.findByRole('switch', { name: 'Publier le jeu Un été de lecture' });
  fireEvent.press(await publish());
  await screen.findByText('Non.');
  expect(await publish()).toBeChecked();

  await press('Badges', 'tab');
  await press('Créer un nouveau badge');
  await press('Créer le badge');
  await screen.findByText('Clé et nom du badge sont obligatoires');
  fireEvent.changeText(screen.getByPlaceholderText('ex : game_summer_10, reviewer_5'), ' Night_Owl ');
  fireEvent.changeText(screen.getByPlaceholderText("ex : Lecteur de l'été"), 'Oiseau de nuit');
  await press('Créer le badge');
  await screen.findByText('night_owl');
});
