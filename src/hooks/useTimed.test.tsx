import { act, render, screen } from '@testing-library/react-native';
import { AppState, Text, type AppStateStatus } from 'react-native';

import { noteServiceDate } from '../api/client/clock';
import { HOUR, MINUTE } from '../utils/durations';
import { timeAgo } from '../utils/timeAgo';
import { useTimed } from './useTimed';

const drawn = jest.fn();

function Row({ at }: { at: number }) {
  const ago = useTimed((now) => timeAgo(at, now, 'conversation'));
  drawn();
  return <Text>{ago}</Text>;
}

beforeEach(() => jest.useFakeTimers({ now: Date.parse('2026-12-31T20:00:30Z') }));
afterEach(() => jest.useRealTimers());

test('a row that stays open follows the time, and is drawn only when its text changes', () => {
  render(<Row at={Date.now() - 58 * MINUTE} />);
  drawn.mockClear();
  act(() => jest.advanceTimersByTime(2 * MINUTE));
  screen.getByText('Il y a 1h');
  act(() => jest.advanceTimersByTime(57 * MINUTE));
  expect(drawn).toHaveBeenCalledTimes(1);

  screen.unmount();
  expect(jest.getTimerCount()).toBe(0);
});

test('after a night in a pocket, without timers, it is right at once', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  render(<Row at={Date.now()} />);
  screen.getByText("à l'instant");
  jest.setSystemTime(Date.now() + 11 * HOUR);
  act(() => listen.mock.calls.forEach(([, tell]) => tell('active' as AppStateStatus)));
  screen.getByText('Il y a 11h');
});

test('on a phone that is hours off, the first answer puts it right', () => {
  render(<Row at={Date.now()} />);
  act(() => noteServiceDate(new Date(Date.now() + 3 * HOUR).toUTCString()));
  screen.getByText('Il y a 3h');
  noteServiceDate(new Date().toUTCString());
});
