import { onlineManager } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';

import { useChannelGaps } from './useChannelGaps';

test('asks at once when the network is back: a short gap escapes the channel', () => {
  jest.useFakeTimers();
  const ask = jest.fn();
  renderHook(() => useChannelGaps(ask));
  act(() => onlineManager.setOnline(false));
  expect(ask).not.toHaveBeenCalled();
  act(() => onlineManager.setOnline(true));
  expect(ask).toHaveBeenCalledTimes(1);
});
