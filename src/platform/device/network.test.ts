import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import { Platform } from 'react-native';

import { watchNetwork } from './network';

test.each([
  ['android', { isConnected: true, isInternetReachable: false }, false],
  ['ios', { isConnected: true, isInternetReachable: false }, true],
  ['android', { isConnected: null, isInternetReachable: null }, true],
  ['android', { isConnected: false, isInternetReachable: null }, false],
] as const)('on %s, with the reading %j, online is %s', (system, reading, isOnline) => {
  jest.replaceProperty(Platform, 'OS', system);
  const onReading = jest.fn();
  watchNetwork(onReading);
  const tell = jest.mocked(NetInfo.addEventListener).mock.lastCall![0];
  tell(reading as NetInfoState);
  expect(onReading).toHaveBeenLastCalledWith(isOnline);
});
