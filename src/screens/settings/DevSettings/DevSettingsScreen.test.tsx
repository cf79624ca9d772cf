import { fireEvent, screen } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { DevSettingsScreen } from './DevSettingsScreen';

afterEach(() => jest.restoreAllMocks());

test('a server is tested where it is typed, else the one in use', async () => {
  const asked = interrupt((request) =>
    request.includes('192.168')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  const navigation = await openScreen('DevSettings', DevSettingsScreen, { phone: '034 00 000 06' });
  const test = () =>
    fireEvent.press(screen.getByRole('button', { name: 'Tester la connexion au serveur' }));
  await screen.findByText('http://localhost');
  test();
  await screen.findByText(/^Serveur OK \(HTTP 200\) — \d+ ms$/);
  fireEvent.changeText(screen.getByLabelText('URL du serveur dev'), 'http://192.168.1.20:3000// ');
  test();
  await screen.findByText(/^Échec \(réseau\) — \d+ ms$/);
  expect(asked).toContain('GET http://192.168.1.20:3000/health');
  fireEvent.press(screen.getByRole('button', { name: "Ouvrir l'écran de diagnostic OTA" }));
  expect(navigation.getCurrentRoute()?.name).toBe('OtaDiagnostics');
});
