/*
 * Each case sends two taps through one guard, since the verdict on the second depends on what the
 * guard kept of the first.
 */
import type { GestureResponderEvent } from 'react-native';

import { ignoreSecondTaps } from './secondTap';

// A double tap ends at 400 ms and 24 points: 500 is too late, 60 too far aside.
test.each([
  ['what appears under the finger is spared the second half of a double tap', 'next', 200, 0, true],
  ['the same button takes every tap', 'button', 200, 0, false],
  ['a later tap counts', 'next', 500, 0, false],
  ['a tap beside counts', 'next', 200, 60, false],
])('%s', (_, target, timestamp, pageX, isIgnored) => {
  const guard = ignoreSecondTaps().onStartShouldSetResponderCapture!;
  const tap = (nativeEvent: object) => guard({ nativeEvent } as GestureResponderEvent);
  expect(tap({ target: 'button', timestamp: 0, pageX: 0, pageY: 0 })).toBe(false);
  expect(tap({ target, timestamp, pageX, pageY: 0 })).toBe(isIgnored);
});
