import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import { act, renderHook } from '@testing-library/react-native';

import { useChannelGaps } from './useChannelGaps';

test('asks at once when the network is back: a short gap escapes the channel', () => {
  jest.useFakeTimers();
  let tell: (state: NetInfoState) => void = () => undefined;
  jest.mocked(NetInfo.addEventListener).mockImplementation((listener) => {
    tell = listener;
    return () => undefined;
  });
  const read = (isConnected: boolean) => act(() => tell({ isConnected } as NetInfoState));
  const ask = jest.fn();
  renderHook(() => useChannelGaps(ask));
  read(true);
  read(false);
  expect(ask).not.toHaveBeenCalled();
  read(true);
  expect(ask).toHaveBeenCalledTimes(1);
});
