import {
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';

import { devicePosition, findDevice } from './devicePosition';

jest.mock('expo-location', () => ({
  Accuracy: {},
  getForegroundPermissionsAsync: jest.fn(async () => ({ granted: false })),
  requestForegroundPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getCurrentPositionAsync: jest.fn(async () => ({ coords: { latitude: -18.9, longitude: 47.5 } })),
}));

const here = { lat: -18.9, lng: 47.5 };

test('the phone is asked where it is, and quietly only if that is allowed already', async () => {
  expect(await devicePosition(true)).toBeNull();
  expect(await findDevice(undefined, true)).toBe('refused');
  expect(requestForegroundPermissionsAsync).not.toHaveBeenCalled();
  expect(await devicePosition()).toEqual(here);
  expect(getForegroundPermissionsAsync).toHaveBeenCalledTimes(2);

  jest.mocked(getCurrentPositionAsync).mockRejectedValueOnce(new Error('switched off'));
  expect(await findDevice()).toBe('unavailable');
});

test('a phone that does not find itself is waited for as long as was said', async () => {
  jest.mocked(getCurrentPositionAsync).mockReturnValueOnce(new Promise(() => undefined));
  expect(await findDevice(20)).toBe('slow');
  expect(await findDevice(10_000)).toEqual(here);
});
