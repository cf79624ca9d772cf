import { act, renderHook, waitFor } from '@testing-library/react-native';
import {
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';

import { watchReturns } from '../testing/watchReturns';
import { usePosition } from './usePosition';

jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: jest.fn(async () => ({ granted: false })),
  getForegroundPermissionsAsync: jest.fn(async () => ({ granted: false })),
  getCurrentPositionAsync: jest.fn(async () => ({ coords: { latitude: -18.9, longitude: 47.5 } })),
}));

afterEach(() => jest.restoreAllMocks());

test('a position that is allowed later, in the settings of the phone, counts on return', async () => {
  const comeBack = watchReturns();
  const { result } = renderHook(() => usePosition(true));
  await waitFor(() => expect(result.current).toBeNull());
  await act(async () => comeBack());
  expect(result.current).toBeNull();
  jest.mocked(getForegroundPermissionsAsync).mockResolvedValue({ granted: true } as never);
  await act(async () => comeBack());
  await waitFor(() => expect(result.current).toEqual({ lat: -18.9, lng: 47.5 }));
  expect(requestForegroundPermissionsAsync).toHaveBeenCalledTimes(1);
  expect(getCurrentPositionAsync).toHaveBeenCalledTimes(1);
});
