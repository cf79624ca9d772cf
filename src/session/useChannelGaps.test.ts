import { onlineManager } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';

import { watchReturns } from '../testing/watchReturns';
import { useChannelGaps } from './useChannelGaps';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('asks at once when the network is back: a short gap escapes the channel', () => {
  const ask = jest.fn();
  renderHook(() => useChannelGaps(ask));
  act(() => onlineManager.setOnline(false));
  expect(ask).not.toHaveBeenCalled();
  act(() => onlineManager.setOnline(true));
  expect(ask).toHaveBeenCalledTimes(1);
});

test('without the channel it asks from time to time, but not without a network, and on return to the app', () => {
  const comeBack = watchReturns();
  const ask = jest.fn();
  renderHook(() => useChannelGaps(ask));
  const asked = (seconds: number) => {
    ask.mockClear();
    act(() => jest.advanceTimersByTime(seconds * 1000));
    return ask.mock.calls.length;
  };
  expect([asked(7), asked(1), asked(16)]).toEqual([0, 1, 2]);
  act(() => onlineManager.setOnline(false));
  expect(asked(60)).toBe(0);
  act(() => onlineManager.setOnline(true));
  ask.mockClear();
  act(() => comeBack('background', 4));
  expect(ask).not.toHaveBeenCalled();
  act(() => comeBack('background', 6));
  expect(ask).toHaveBeenCalledTimes(1);
});
