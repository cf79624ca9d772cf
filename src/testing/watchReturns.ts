import { AppState, type AppStateStatus } from 'react-native';

/** Gives the function with which a test brings the app back to the foreground. */
export function watchReturns(): (from?: AppStateStatus) => void {
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  });
  return (from = 'background') => {
    listeners.forEach((listener) => listener(from));
    listeners.forEach((listener) => listener('active'));
  };
}
