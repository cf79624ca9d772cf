import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, AppState } from 'react-native';

import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminSecretsScreen } from './AdminSecretsScreen';

const VALUE = 'demo-sms-4f7a19c2';
const open = () =>
  openScreen('AdminSecrets', AdminSecretsScreen, {
    phone: '034 00 000 06',
    from: 'AdminDashboard',
  });
const press = async (name: string) =>
  fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);

function leaveApp() {
  const { calls } = jest.mocked(AppState.addEventListener).mock;
  act(() => calls.forEach(([, listener]) => listener('background')));
}

beforeEach(() => jest.spyOn(AppState, 'addEventListener'));
afterEach(() => jest.restoreAllMocks());

test('a secret is gone as soon as the page is left, and an answer that comes later shows nothing', async () => {
  let release = () => {};
  let isHeld = false;
  const asked = interrupt((request, answer) =>
    isHeld && request.endsWith('/reveal')
      ? new Promise<void>((resolve) => (release = resolve)).then(answer)
      : undefined,
  );
  const navigation = await open();
  await press('Révéler');
  await screen.findByText(VALUE);
  act(() => navigation.navigate('Notifications'));
  expect(screen.queryByText(VALUE, { includeHiddenElements: true })).toBeNull();
  act(() => navigation.goBack());

  await press('Révéler');
  await screen.findByText(VALUE);
  leaveApp();
  expect(screen.queryByText(VALUE)).toBeNull();

  isHeld = true;
  await press('Révéler');
  await waitFor(() =>
    expect(asked.filter((request) => request.endsWith('/reveal'))).toHaveLength(3),
  );
  leaveApp();
  await act(async () => release());
  await waitFor(() => screen.getByRole('button', { name: 'Révéler' }));
  expect(screen.queryByText(VALUE)).toBeNull();
});

test('what is missing is told; a key is tested, cleared, and both are logged', async () => {
  const ask = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  const failure = { success: false, message: 'Clé refusée.', details: { code: 401 } };
  let isWrong = false;
  interrupt((request) =>
    isWrong && request.endsWith('/test')
      ? Response.json({ success: true, data: failure })
      : undefined,
  );
  const navigation = await open();
  await screen.findByText(/^MASTER_KEY non configurée/);
  await screen.findByText('1 clé(s) obligatoire(s) non configurée(s)');
  const key = "Envoie les codes d'inscription et de mot de passe. | SMS_API_KEY";
  reads(`Clé SMS | REQUIS | Configuré | ${key} | ${'•'.repeat(16)} | Révéler | Modifier`);
  await press('Tester');
  await waitFor(() =>
    expect(ask).toHaveBeenLastCalledWith(
      '✅ Test réussi',
      expect.stringMatching(/^Clé SMS : connexion établie/),
      expect.anything(),
    ),
  );
  isWrong = true;
  await press('Tester');
  await waitFor(() =>
    expect(ask).toHaveBeenLastCalledWith(
      '❌ Test échoué',
      expect.stringMatching(/^Clé refusée\.[^]*401/),
      expect.anything(),
    ),
  );
  await press('Effacer');
  const [{ message, buttons }] = ask.mock.lastCall as unknown as [TeziAlertDescription];
  expect(message).toMatch(/effacer la clé 'Clé SMS'/);
  act(() => void buttons?.at(-1)?.onPress?.());
  await screen.findByText("Clé 'Clé SMS' effacée.");
  await screen.findByText('2 clé(s) obligatoire(s) non configurée(s)');
  reads(`Clé SMS | REQUIS | Manquant | ${key} | (non configuré) | Modifier`);
  expect(screen.getAllByRole('button', { name: 'Tester' })[0]).toBeDisabled();

  fireEvent.press(screen.getByRole('tab', { name: 'Email' }));
  screen.getByText('Mot de passe SMTP');
  expect(screen.queryByText('Clé SMS')).toBeNull();
  await press('Journal d audit');
  await screen.findAllByText('Clé: SMS_API_KEY • Par: Hasina Raveloarison');
  await press('Fermer');
  await waitFor(() => expect(screen.queryByText(/^Clé: SMS_API_KEY/)).toBeNull());
  await press('Retour');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});

test('a new value hides the old one; an empty one is not sent', async () => {
  let isRefused = true;
  const asked = interrupt((request) =>
    isRefused && request.startsWith('PATCH') ? Response.json({ success: false }) : undefined,
  );
  await open();
  const wait = jest.spyOn(globalThis, 'setTimeout');
  await press('Révéler');
  await screen.findByText(VALUE);
  // Half a minute passes.
  act(() => wait.mock.calls.forEach(([end, delay]) => delay === 30_000 && end()));
  wait.mockRestore();
  expect(screen.queryByText(VALUE)).toBeNull();
  await press('Révéler');
  await screen.findByText(VALUE);
  await press('Modifier');
  await press('Enregistrer');
  await screen.findByText('Valeur vide non autorisée.');
  fireEvent.changeText(screen.getByPlaceholderText('Nouvelle valeur...'), 'another-key');
  await press('Enregistrer');
  await screen.findByText('Erreur lors de la mise à jour.');
  const leaving = jest.spyOn(Alert, 'alert').mockReturnValue();
  await press('Retour');
  expect(leaving.mock.lastCall?.[0]).toBe('Quitter sans sauvegarder ?');
  expect(screen.getByPlaceholderText('Nouvelle valeur...')).toHaveProp('value', 'another-key');
  isRefused = false;
  await waitFor(() => expect(screen.getByLabelText('Enregistrer')).toBeEnabled());
  await press('Enregistrer');
  await screen.findByText("Clé 'SMS_API_KEY' mise à jour.");
  expect(screen.queryByText(VALUE)).toBeNull();
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(2);
  expect(bodiesOf('PATCH').at(-1)).toEqual({ value: 'another-key' });
  await press('Modifier');
  await press('Annuler');
  expect(screen.queryByPlaceholderText('Nouvelle valeur...')).toBeNull();
});
