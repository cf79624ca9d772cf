/*
 * Drives the beat with fake timers and answers the question of where the view is by hand. The
 * component asks before each round, so another call to `measureInWindow` shows that a round or a
 * rest has ended.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { BeatingView, type Beat } from './BeatingView';

const BEATS: Beat[] = [
  [1.1, 100, 'out'],
  [1, 100, 'out'],
];

test('a sign beats on, rests out of sight, and beats again once it is back', () => {
  jest.useFakeTimers();
  render(
    <BeatingView beats={BEATS}>
      <Text>🔥</Text>
    </BeatingView>,
  );
  const { instance } = screen.UNSAFE_root.findAll((each) => each.instance?.measureInWindow)[0]!;
  const asksWhere: jest.Mock = instance.measureInWindow;
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  /** Whether a whole round has passed within half a second. */
  const beatsAt = (y: number) => {
    const times = asksWhere.mock.calls.length;
    void act(() => asksWhere.mock.lastCall![0](0, y, 20, 20));
    wait(500);
    return asksWhere.mock.calls.length > times;
  };
  expect(beatsAt(100)).toBe(true);
  expect(beatsAt(-500)).toBe(false);
  // At y = -500 the view ends at -480, above the window, so it rests for 1000 ms: the 500 inside
  // `beatsAt` and these 500 bring the next question.
  wait(500);
  expect(beatsAt(100)).toBe(true);
  jest.useRealTimers();
});
