import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { salons } from '../../../api/salons';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { CorvaneDetailScreen } from './CorvaneDetailScreen';

const salon = (number: number) => `5a000000-0000-4000-8000-00000000000${number}`;
const DetailWithDialogs = () => (
  <TeziAlertProvider>
    <CorvaneDetailScreen />
  </TeziAlertProvider>
);
/** From the salon's room. */
async function open(number: number, phone?: string) {
  const params = { uuid: salon(number) };
  const navigation = await openScreen('CorvaneDetail', DetailWithDialogs, { params, phone });
  await waitFor(() => expect(navigation.isReady()).toBe(true));
  const routes = [
    { name: 'CorvaneRoom', params },
    { name: 'CorvaneDetail', params },
  ] as const;
  act(() => navigation.reset({ index: 1, routes: [...routes] }));
  return navigation;
}
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const controls = () =>
  screen.queryAllByRole('button', { name: /^(Promouvoir|Rétrograder|Exclure) / });

afterEach(() => jest.restoreAllMocks());

test('a moderator changes roles, excludes and archives, each once confirmed', async () => {
  const navigation = await open(2);
  await screen.findByText('Membres (3)');
  await act(() => salons.letIn(salon(2), 'a0000000-0000-4000-8000-000000000011'));
  await screen.findByText('Membres (4)');
  // She has a picture, the others their initial.
  reads('T | Tahina Rakotomavo | Membre');
  reads('Membre | Soa Ravonihanitra | Membre');
  await press('Modifier le salon');
  const params = { salon: { uuid: salon(2), name: 'Chez Miora' } };
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'CorvaneForm', params });
  act(() => navigation.goBack());
  for (const text of ['Poésie malgache', 'Salon privé', '4 membres', /^Créé par Miora .* le \d+ /])
    screen.getByText(text);
  await press('Avatar de Tahina Rakotomavo — Voir le profil');
  const tahina = { userUuid: 'a0000000-0000-4000-8000-000000000002' };
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'UserProfile', params: tahina });
  act(() => navigation.goBack());
  await press('Promouvoir Tahina Rakotomavo modérateur');
  await screen.findByText('Tahina Rakotomavo pourra modérer les discussions.');
  screen.getByText('Promouvoir modérateur ?');
  await press('Confirmer');
  await screen.findByText('Rôle mis à jour');
  await press('Rétrograder Tahina Rakotomavo en membre');
  await screen.findByText('Tahina Rakotomavo redeviendra membre.');
  screen.getByText('Retirer le rôle de modérateur ?');
  await press('Confirmer');
  await screen.findByRole('button', { name: 'Promouvoir Tahina Rakotomavo modérateur' });
  await press('Exclure Tahina Rakotomavo du salon');
  await screen.findByText('Tahina Rakotomavo sera retiré du salon.');
  await press('Exclure');
  await screen.findByText('Tahina Rakotomavo exclu');
  await screen.findByText('Membres (3)');
  expect(controls()).toHaveLength(4);
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.startsWith('PATCH')
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
  for (const outcome of ['Pas maintenant.', 'Salon archivé']) {
    expect(navigation.getCurrentRoute()?.name).toBe('CorvaneDetail');
    await press('Archiver le salon');
    await screen.findByText('Les membres ne pourront plus envoyer de messages.');
    await press('Archiver');
    await screen.findByText(outcome);
    isRefused = false;
  }
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('CorvaneRoom'));
});

test.each([
  ['a plain member', 1, '034 00 000 01', 0, 0, 'On lit ensemble, on en parle quand on veut. | 6'],
  ['a moderator of an archived salon', 5, '034 00 000 02', 2, 1, '2'],
])('%s looks at the members only', async (_who, number, phone, buttons, pens, facts) => {
  await open(number, phone);
  await screen.findByText(/^Membres \(/);
  reads(`Salon public | ${facts} membres | Créé par Tahina Rakotomavo`);
  reads('Tahina Rakotomavo | Modérateur');
  reads('Miora Rasolofonirina | Membre');
  expect(screen.queryAllByText('Ce salon est archivé')).toHaveLength(pens);
  expect(controls()).toHaveLength(buttons);
  for (const control of controls()) expect(control).toBeDisabled();
  expect(screen.queryAllByLabelText('Modifier le salon')).toHaveLength(pens);
  expect(screen.queryByText('Zone modérateur')).toBeNull();
});

test('who has not joined a private salon reads about it, without its members', async () => {
  await open(2, '034 00 000 04');
  await screen.findByText('Salon privé');
  reads('Poésie malgache | Salon privé | 3 membres | Créé par Miora Rasolofonirina');
  expect(screen.queryByText(/^Membres/)).toBeNull();
});

test('what could not be loaded is told, and the page can be left', async () => {
  interrupt((request) =>
    request.startsWith('GET /api/corvane/') ? Promise.reject(new TypeError('offline')) : undefined,
  );
  const navigation = await open(1);
  await screen.findByText('Réessayer');
  screen.getAllByText('Erreur de chargement');
  fireEvent.press(screen.getAllByRole('button', { name: 'Retour' })[0]!);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('CorvaneRoom'));
});
