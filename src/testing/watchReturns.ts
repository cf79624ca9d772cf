import { AppState, type AppStateStatus } from 'react-native';

/** Gives a function that brings the app back to the foreground, after some seconds where timers are fake. */
export function watchReturns(): (from?: AppStateStatus, seconds?: number) => void {
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  });
  return (from = 'background', seconds = 0) => {
    listeners.forEach((listener) => listener(from));
    if (seconds > 0) jest.setSystemTime(Date.now() + seconds * 1000);
    listeners.forEach((listener) => listener('active'));
  };
}
