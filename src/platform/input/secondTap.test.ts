import type { GestureResponderEvent } from 'react-native';

import { ignoreSecondTaps, type TouchedView } from './secondTap';

const view = (offsetHeight: number, parentElement: TouchedView | null = null) => ({
  offsetHeight,
  parentElement,
  isConnected: true,
});
const page = view(800);
const button = view(48, page);
const label = view(20, button);
const icon = view(16, button);
const nextStep = view(20, view(48, page));

function tapper() {
  const guard = ignoreSecondTaps().onStartShouldSetResponderCapture!;
  return (element: TouchedView, nativeEvent: object) =>
    guard({ target: element, nativeEvent } as unknown as GestureResponderEvent);
}

test.each([
  [
    'what appears under the finger is spared the second half of a double tap',
    nextStep,
    200,
    0,
    true,
  ],
  ['a button takes every tap, on its icon or beside it', icon, 200, 0, false],
  ['a later tap counts', nextStep, 500, 0, false],
  ['a tap elsewhere counts', nextStep, 200, 60, false],
])('%s', (_, target, timestamp, pageX, isIgnored) => {
  const tap = tapper();
  expect(tap(label, { timestamp: 0, pageX: 0, pageY: 0 })).toBe(false);
  expect(tap(target, { timestamp, pageX, pageY: 0 })).toBe(isIgnored);
});

test('a button that takes the place of another in their row is spared too', () => {
  const tap = tapper();
  const row = view(48, page);
  const end = view(48, row);
  tap(view(20, end), { timestamp: 0, pageX: 0, pageY: 0 });
  end.isConnected = false;
  expect(tap(view(20, view(48, row)), { timestamp: 200, pageX: 0, pageY: 0 })).toBe(true);
});
