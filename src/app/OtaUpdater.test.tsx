import { act, render, screen } from '@testing-library/react-native';
import * as Updates from 'expo-updates';
import { Alert } from 'react-native';

import { ToastProvider } from '../components/feedback/ToastProvider';
import { watchReturns } from '../testing/watchReturns';
import { OtaUpdater } from './OtaUpdater';

jest.mock('expo-updates', () => ({
  isEnabled: true,
  checkForUpdateAsync: jest.fn(async () => ({ isAvailable: false })),
  fetchUpdateAsync: jest.fn(async () => ({ isNew: true })),
  reloadAsync: jest.fn(),
  addUpdatesStateChangeListener: jest.fn(() => ({ remove: () => undefined })),
}));

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('checks once a minute at most, and reminds once of a downloaded update', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockReturnValue();
  const returnToApp = watchReturns();
  const returnAfter = async (seconds: number) => {
    await pass(seconds - 1);
    returnToApp();
    await pass(1);
  };
  render(<OtaUpdater />);
  await returnAfter(30);
  expect(Updates.checkForUpdateAsync).toHaveBeenCalledTimes(1);
  await returnAfter(31);
  expect(Updates.checkForUpdateAsync).toHaveBeenCalledTimes(2);
  expect(Updates.fetchUpdateAsync).not.toHaveBeenCalled();

  const [[onChange] = []] = jest.mocked(Updates.addUpdatesStateChangeListener).mock.calls;
  const tell = (isUpdateAvailable: boolean) =>
    onChange?.({ context: { isUpdateAvailable } as Updates.UpdatesNativeStateMachineContext });
  jest.mocked(Updates.fetchUpdateAsync).mockRejectedValueOnce(new Error('offline'));
  tell(true);
  await pass(1);
  expect(alert).not.toHaveBeenCalled();
  // The system may tell of an update again while it is downloaded.
  [true, false, true].forEach(tell);
  await pass(1);
  expect(Updates.fetchUpdateAsync).toHaveBeenCalledTimes(2);
  expect(alert).toHaveBeenCalledTimes(1);

  await returnAfter(5);
  expect(alert).toHaveBeenCalledTimes(2);
  await returnAfter(5);
  expect(alert).toHaveBeenCalledTimes(2);

  alert.mock.lastCall?.[2]?.find(({ text }) => text === 'Redémarrer')?.onPress?.();
  await pass(1);
  expect(Updates.reloadAsync).toHaveBeenCalledTimes(1);
});

test('an update found at the start is downloaded and offered; who cannot restart is told how', async () => {
  const alert = jest.spyOn(Alert, 'alert').mockReturnValue();
  jest.mocked(Updates.checkForUpdateAsync).mockResolvedValueOnce({ isAvailable: true } as never);
  jest.mocked(Updates.reloadAsync).mockRejectedValueOnce(new Error('busy'));
  render(<OtaUpdater />, { wrapper: ToastProvider });
  await pass(1);
  screen.getByText('Mise à jour prête');
  expect(alert.mock.lastCall?.[0]).toBe('Mise à jour prête');
  alert.mock.lastCall?.[2]?.find(({ text }) => text === 'Redémarrer')?.onPress?.();
  await pass(1);
  screen.getByText("Redémarrage échoué — fermez et rouvrez l'app.");
});
