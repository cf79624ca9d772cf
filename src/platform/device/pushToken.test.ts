import {
  getPermissionsAsync,
  requestPermissionsAsync,
  setNotificationChannelAsync,
  type NotificationPermissionsStatus,
} from 'expo-notifications';
import { Platform } from 'react-native';

import { registerPushToken } from './pushToken';

jest.mock('expo-notifications', () => ({
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(),
  getDevicePushTokenAsync: async () => ({ data: 'this phone' }),
  setNotificationChannelAsync: jest.fn(),
  AndroidImportance: { MAX: 5 },
}));

test.each([
  ['has allowed notifications is not asked again', true, false, 'this phone', 0],
  ['allows them when asked gets them', false, true, 'this phone', 1],
  ['refuses them gets none', false, false, null, 1],
])('a member who %s', async (_, isKnown, isAllowed, token, questions) => {
  const answer = (granted: boolean) => ({ granted }) as NotificationPermissionsStatus;
  jest.mocked(getPermissionsAsync).mockResolvedValue(answer(isKnown));
  const ask = jest.mocked(requestPermissionsAsync).mockResolvedValue(answer(isAllowed));
  ask.mockClear();
  expect(await registerPushToken()).toBe(token);
  expect(ask).toHaveBeenCalledTimes(questions);
});

test('Android shows notifications with a sound, over what is open', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const allowed = { granted: true } as NotificationPermissionsStatus;
  jest.mocked(getPermissionsAsync).mockResolvedValue(allowed);
  await registerPushToken();
  const channel = { name: 'Tezi Varandel', importance: 5, sound: 'default' };
  expect(setNotificationChannelAsync).toHaveBeenCalledWith('default', channel);
  jest.restoreAllMocks();
});
