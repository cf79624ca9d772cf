import { act, fireEvent, screen } from '@testing-library/react-native';
import * as Updates from 'expo-updates';

import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { OtaDiagnosticsScreen } from './OtaDiagnosticsScreen';

jest.mock('expo-updates', () => {
  const manifest = {
    createdAt: '2026-12-01T08:30:00Z',
    runtimeVersion: '1.0.0',
    extra: { expoClient: { extra: { commitMessage: 'Corrige la carte' } } },
  };
  return {
    isEnabled: true,
    isEmbeddedLaunch: false,
    runtimeVersion: '0.9.0',
    channel: null,
    manifest,
    checkForUpdateAsync: jest.fn(async () => ({ isAvailable: true, manifest })),
    fetchUpdateAsync: jest.fn(async () => ({ isNew: true })),
    reloadAsync: jest.fn(),
  };
});

const press = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));

test('says what runs, what there is to have, and why it does not come', async () => {
  const navigation = await openScreen('OtaDiagnostics', OtaDiagnosticsScreen);
  await screen.findByText('Corrige la carte');
  reads('App version | 1.0.0 | Runtime version | 0.9.0 | Channel | (non défini)');
  reads('Commit | Corrige la carte | Créé le | 01/12/2026');
  reads('Runtime | 1.0.0');
  screen.getByText(/^Runtime APK = "0.9.0" mais app version = "1.0.0"/);

  jest.mocked(Updates.checkForUpdateAsync).mockRejectedValueOnce(new Error('pas de serveur'));
  await press('Vérifier les mises à jour');
  screen.getByText('Check échoué : pas de serveur');
  await press('Vérifier les mises à jour');
  reads('MAJ disponible | OUI ✅ | Commit | Corrige la carte | Runtime | 1.0.0');
  expect(screen.queryByText(/^Check échoué/)).toBeNull();

  let answer: (found: never) => void = () => undefined;
  jest
    .mocked(Updates.checkForUpdateAsync)
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await press('Vérifier les mises à jour');
  expect(screen.getByRole('button', { name: 'Vérifier les mises à jour' })).toBeDisabled();
  await act(async () => answer({ isAvailable: false } as never));
  expect(screen.getByRole('button', { name: 'Vérifier les mises à jour' })).toBeEnabled();
  screen.getByText('Non');
  await press('Retour');
  expect(navigation.getCurrentRoute()?.name).toBe('Profile');
});

test('restarts on what was downloaded, and on nothing else', async () => {
  const navigation = await openScreen('OtaDiagnostics', OtaDiagnosticsScreen);
  await screen.findByText('Diagnostic OTA');
  jest.useFakeTimers();
  jest.mocked(Updates.checkForUpdateAsync).mockResolvedValueOnce({ isAvailable: false } as never);
  await press('Télécharger + redémarrer');
  screen.getByText('Aucune mise à jour disponible.');
  jest.mocked(Updates.fetchUpdateAsync).mockRejectedValueOnce(new Error('coupé'));
  await press('Télécharger + redémarrer');
  screen.getByText('Téléchargement échoué : coupé');
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(Updates.reloadAsync).not.toHaveBeenCalled();

  jest.mocked(Updates.reloadAsync).mockRejectedValueOnce(new Error('refusé'));
  await press('Télécharger + redémarrer');
  screen.getByText('Téléchargée. Redémarrage…');
  await act(() => jest.advanceTimersByTimeAsync(1000));
  screen.getByText('Reload échoué : refusé');

  // Whoever writes something elsewhere meanwhile keeps it.
  await press('Télécharger + redémarrer');
  act(() => navigation.navigate('HelpCenter'));
  await act(() => jest.advanceTimersByTimeAsync(2000));
  expect(Updates.reloadAsync).toHaveBeenCalledTimes(1);
  act(() => navigation.goBack());
  await press("Redémarrer l'app");
  expect(Updates.reloadAsync).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
