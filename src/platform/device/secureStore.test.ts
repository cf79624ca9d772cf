import * as SecureStore from 'expo-secure-store';

import { secureStore } from './secureStore';

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('a phone that fails to read a secret, or never answers, is asked twice', async () => {
  jest.useFakeTimers();
  const read = jest.spyOn(SecureStore, 'getItemAsync').mockResolvedValue('secret');
  read.mockRejectedValueOnce(new Error('busy'));
  expect(await secureStore.get('failed once')).toBe('secret');

  read.mockReturnValueOnce(new Promise(() => {})).mockRejectedValueOnce(new Error('broken'));
  const failure = expect(secureStore.get('broken')).rejects.toThrow(/^Votre téléphone/);
  await jest.advanceTimersByTimeAsync(3000);
  await failure;
  expect(await secureStore.get('broken')).toBe('secret');
});
