import AsyncStorage from '@react-native-async-storage/async-storage';
import {
  addNotificationResponseReceivedListener,
  getLastNotificationResponse,
  type NotificationResponse,
} from 'expo-notifications';

import { forgetPushTap, onPushTap } from './pushes';

jest.mock('expo-notifications', () => ({
  setNotificationHandler: jest.fn(),
  getLastNotificationResponse: jest.fn(),
  addNotificationResponseReceivedListener: jest.fn(),
}));

const fields = { type: 'return' };
const tap = (identifier: string, push: object = { data: fields }) => {
  const content = { title: 'Retour demandé', ...push };
  const request = { identifier, content, trigger: null, ...push };
  return { notification: { request } } as unknown as NotificationResponse;
};

test('each tap on a notification is told once, also when Android repeats it at the next start', async () => {
  await AsyncStorage.setItem('tezi_last_push', 'yesterday');
  jest.mocked(getLastNotificationResponse).mockReturnValue(tap('yesterday'));
  const told = jest.fn();
  onPushTap(told);
  const [listener] = jest.mocked(addNotificationResponseReceivedListener).mock.lastCall!;
  const report = (identifier: string) => {
    listener(tap(identifier));
    return new Promise(setImmediate);
  };
  await report('yesterday');
  expect(told).not.toHaveBeenCalled();
  await report('today');
  await report('today');
  expect(told.mock.calls).toEqual([[{ title: 'Retour demandé', type: 'return' }]]);
  expect(await AsyncStorage.getItem('tezi_last_push')).toBe('today');

  // As iPhones tell it.
  const push = { data: null, trigger: { payload: fields } };
  jest.mocked(getLastNotificationResponse).mockReturnValue(tap('started the app', push));
  onPushTap(told);
  await new Promise(setImmediate);
  expect(told).toHaveBeenCalledTimes(2);
  expect(told).toHaveBeenLastCalledWith({ title: 'Retour demandé', type: 'return' });

  // Tapped while nobody was signed in.
  jest.mocked(getLastNotificationResponse).mockReturnValue(tap('for another member'));
  forgetPushTap();
  onPushTap(told);
  await new Promise(setImmediate);
  expect(told).toHaveBeenCalledTimes(2);
});
