import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminSecretsScreen } from './AdminSecretsScreen';

const VALUE = 'demo-sms-4f7a19c2';
const open = () => openScreen('AdminSecrets', AdminSecretsScreen, { phone: '034 00 000 06' });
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

test('a new value hides the old one; an empty one is not sent', async () => {
  const asked = interrupt();
  await open();
  await press('Révéler');
  await screen.findByText(VALUE);
  await press('Modifier');
  await press('Enregistrer');
  await screen.findByText('Valeur vide non autorisée.');
  fireEvent.changeText(screen.getByPlaceholderText('Nouvelle valeur...'), 'another-key');
  await press('Enregistrer');
  await screen.findByText("Clé 'SMS_API_KEY' mise à jour.");
  expect(screen.queryByText(VALUE)).toBeNull();
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(1);
});
