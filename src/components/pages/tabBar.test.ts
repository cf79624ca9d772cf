import { renderHook } from '@testing-library/react-native';
import { Platform, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { animateTabBar, resetTabBar, tabbarTranslateY, useTabBarScroll } from './tabBar';

let offset = 0;
tabbarTranslateY.addListener(({ value }) => {
  offset = value;
});

function after(time: number): number {
  jest.advanceTimersByTime(time);
  return Math.round(offset);
}

beforeEach(() => {
  jest.useFakeTimers();
  // In browsers the animation runs in JavaScript, where a test can follow it.
  jest.replaceProperty(Platform, 'OS', 'web');
  resetTabBar();
  after(300);
});
afterEach(() => jest.useRealTimers());

it('stays where it was first sent until it is asked back', () => {
  animateTabBar(50);
  animateTabBar(106);
  expect(after(300)).toBe(50);
  animateTabBar(0, { duration: 0 });
  expect(after(300)).toBe(0);
});

it('turns back from the point reached', () => {
  animateTabBar(106);
  const reached = after(100);
  expect(reached).toBeGreaterThan(20);
  animateTabBar(0);
  expect(after(20)).toBeLessThanOrEqual(reached);
  expect(offset).toBeGreaterThan(0);
  expect(after(250)).toBe(0);
});

it.each([
  ['down by 8 at a time', [8, 16, 24], 0],
  ['down by 9', [9], 106],
  ['down, then up', [20, 40, 31], 0],
  ['back into place after a pull', [-60, -20, 0], 0],
])('follows a list scrolled %s', (_, positions, expected) => {
  const { result } = renderHook(useTabBarScroll);
  for (const y of positions) {
    result.current.onScroll({
      nativeEvent: { contentOffset: { x: 0, y } },
    } as NativeSyntheticEvent<NativeScrollEvent>);
  }
  expect(after(300)).toBe(expected);
});

it('returns when the list starts anew, and when it goes', () => {
  const { rerender, unmount } = renderHook(useTabBarScroll, { initialProps: false });
  animateTabBar(106);
  expect(after(300)).toBe(106);
  rerender(true);
  expect(after(300)).toBe(0);
  animateTabBar(106);
  expect(after(300)).toBe(106);
  unmount();
  expect(after(300)).toBe(0);
});
