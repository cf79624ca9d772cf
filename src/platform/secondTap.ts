import type { GestureResponderEvent, ViewProps } from 'react-native';

const DOUBLE_TAP = 400;
const FINGER = 24;

/**
 * The second half of a double tap lands on whatever the first has brought under the finger: a new
 * step's button, the page behind a dialog. It counts for nothing there. For the app's outermost view.
 */
export function ignoreSecondTaps(): ViewProps {
  let first = { target: '', time: -Infinity, x: 0, y: 0 };
  return {
    onStartShouldSetResponderCapture: ({ nativeEvent }: GestureResponderEvent) => {
      const { target, timestamp: time, pageX: x, pageY: y } = nativeEvent;
      const isSecond =
        time - first.time < DOUBLE_TAP && Math.hypot(x - first.x, y - first.y) < FINGER;
      const isElsewhere = isSecond && target !== first.target;
      first = { target: isElsewhere ? first.target : target, time, x, y };
      return isElsewhere;
    },
  };
}
