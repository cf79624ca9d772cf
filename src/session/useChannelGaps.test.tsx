import { onlineManager } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { AppState } from 'react-native';

import { fakeService } from '../testing/fakeChannel';
import { scriptedFetch } from '../testing/scriptedFetch';
import { storeSession } from '../testing/storeSession';
import { watchReturns } from '../testing/watchReturns';
import { AuthProvider } from './AuthProvider';
import { SocketProvider } from './SocketProvider';
import { useChannelGaps } from './useChannelGaps';

jest.mock('socket.io-client', () => jest.requireActual('../testing/fakeChannel'));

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

test('asks when the channel is open again, or once the member is back from the background', async () => {
  const comeBack = watchReturns();
  scriptedFetch(() => ({ body: { success: true, data: { uuid: 'me' } } }));
  await storeSession();
  const ask = jest.fn();
  const App = ({ children }: { children: ReactNode }) => (
    <AuthProvider>
      <SocketProvider>{children}</SocketProvider>
    </AuthProvider>
  );
  const { rerender } = renderHook((isBehind: boolean) => useChannelGaps(ask, { isBehind }), {
    wrapper: App,
    initialProps: false,
  });
  await act(() => jest.advanceTimersByTimeAsync(1000));
  const closeAndOpen = async () => {
    await act(async () => fakeService.drop());
    ask.mockClear();
    await act(async () => fakeService.connect());
  };
  await closeAndOpen();
  expect(ask).toHaveBeenCalledTimes(1);
  const { currentState } = AppState;
  AppState.currentState = 'background';
  await closeAndOpen();
  expect(ask).not.toHaveBeenCalled();
  AppState.currentState = currentState;
  act(() => comeBack());
  expect(ask).toHaveBeenCalledTimes(1);

  rerender(true);
  act(() => jest.advanceTimersByTime(8000));
  expect(ask).toHaveBeenCalledTimes(2);
});
