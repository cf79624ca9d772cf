import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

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
  await press('Modifier le salon');
  const params = { salon: { uuid: salon(2), name: 'Chez Miora' } };
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'CorvaneForm', params });
  act(() => navigation.goBack());
  for (const text of ['Poésie malgache', 'Salon privé', '3 membres', /^Créé par Miora .* le \d+ /])
    screen.getByText(text);
  await press('Promouvoir Tahina Rakotomavo modérateur');
  await screen.findByText('Tahina Rakotomavo pourra modérer les discussions.');
  screen.getByText('Promouvoir modérateur ?');
  await press('Confirmer');
  await screen.findByText('Rôle mis à jour');
  await press('Rétrograder Tahina Rakotomavo en membre');
  await screen.findByText('Tahina Rakotomavo redeviendra membre.');
  await press('Confirmer');
  await screen.findByRole('button', { name: 'Promouvoir Tahina Rakotomavo modérateur' });
  await press('Exclure Tahina Rakotomavo du salon');
  await press('Exclure');
  await screen.findByText('Tahina Rakotomavo exclu');
  await screen.findByText('Membres (2)');
  expect(controls()).toHaveLength(2);
  await press('Archiver le salon');
  await press('Archiver');
  await screen.findByText('Salon archivé');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('CorvaneRoom'));
});

test.each([
  ['a plain member', 1, '034 00 000 01', 0, 0],
  ['a moderator of an archived salon', 5, '034 00 000 02', 2, 1],
])('%s looks at the members only', async (_who, number, phone, buttons, pens) => {
  await open(number, phone);
  await screen.findByText(/^Membres \(/);
  reads('Tahina Rakotomavo | Modérateur');
  reads('Miora Rasolofonirina | Membre');
  expect(screen.queryAllByText('Ce salon est archivé')).toHaveLength(pens);
  expect(controls()).toHaveLength(buttons);
  for (const control of controls()) expect(control).toBeDisabled();
  expect(screen.queryAllByLabelText('Modifier le salon')).toHaveLength(pens);
  expect(screen.queryByText('Zone modérateur')).toBeNull();
});

test('what could not be loaded is told, and the page can be left', async () => {
  interrupt((request) =>
    request.startsWith('GET /api/corvane/') ? Promise.reject(new TypeError('offline')) : undefined,
  );
  const navigation = await open(1);
  await screen.findByText('Erreur de chargement');
  screen.getByText('Réessayer');
  fireEvent.press(screen.getAllByRole('button', { name: 'Retour' })[0]!);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('CorvaneRoom'));
});
