import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import { Platform } from 'react-native';

import { watchNetwork } from './network';

test.each([
  ['android', false],
  ['ios', true],
] as const)('a network that leads nowhere, on %s', (system, isOnline) => {
  jest.replaceProperty(Platform, 'OS', system);
  const onReading = jest.fn();
  watchNetwork(onReading);
  const tell = jest.mocked(NetInfo.addEventListener).mock.lastCall![0];
  tell({ isConnected: true, isInternetReachable: false } as NetInfoState);
  expect(onReading).toHaveBeenLastCalledWith(isOnline);
});
