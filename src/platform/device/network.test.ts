import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

import { doubtNetwork, watchNetwork } from './network';

const html = { headers: { 'content-type': 'text/html; charset=utf-8' } };
/** Web frameworks label a bare text so. */
const healthy = async () => new Response('OK', html);
const silent = () => Promise.reject(new TypeError('Network request failed'));
const portal = async () => new Response('\n<!DOCTYPE html>', html);

test('the service itself is what counts, not what the phone says of the wide internet', async () => {
  jest.useFakeTimers();
  let tell: (state: NetInfoState) => void = () => undefined;
  jest.mocked(NetInfo.addEventListener).mockImplementation((listener) => {
    tell = listener;
    return () => undefined;
  });
  const readings: boolean[] = [];
  const stop = watchNetwork((isOnline) => readings.push(isOnline));
  const after = async (
    happens: () => void,
    answer: () => Promise<Response>,
    seconds = 0,
  ): Promise<boolean | undefined> => {
    globalThis.fetch = answer;
    happens();
    await jest.advanceTimersByTimeAsync(seconds * 1000);
    return readings.at(-1);
  };
  const connect = (isConnected: boolean, isInternetReachable = isConnected) =>
    tell({ isConnected, isInternetReachable } as NetInfoState);

  const first = jest.fn(healthy);
  expect(await after(() => [1, 2, 3].forEach(() => connect(true, false)), first)).toBe(true);
  expect(first).toHaveBeenCalledTimes(1);
  expect(await after(() => connect(true), portal)).toBe(false);
  expect(await after(() => undefined, healthy, 5)).toBe(true);
  expect(await after(doubtNetwork, silent)).toBe(false);
  expect(await after(() => undefined, healthy, 5)).toBe(true);
  expect(await after(() => connect(false), healthy, 60)).toBe(false);
  expect(await after(doubtNetwork, healthy, 60)).toBe(false);
  stop();
});
