import { QueryObserver } from '@tanstack/react-query';
import { AppState, type AppStateStatus } from 'react-native';

test('only after a long time elsewhere, what the page shows is asked for again', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const { queryClient, SCREEN_QUERY } = await import('./queryClient');
  jest.useFakeTimers();
  const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);
  const turn = (state: AppStateStatus) => listen.mock.calls.forEach(([, tell]) => tell(state));
  queryClient.mount();
  const queryFn = jest.fn(async () => 'answer');
  const options = { ...SCREEN_QUERY, queryKey: ['shown'], queryFn };
  const stop = new QueryObserver(queryClient, options).subscribe(() => undefined);
  await pass(400);
  for (const [away, times] of [
    [36, 1],
    [90, 2],
  ] as const) {
    turn('background');
    await pass(away);
    turn('active');
    await pass(1);
    expect(queryFn).toHaveBeenCalledTimes(times);
  }
  stop();
  queryClient.unmount();
});
