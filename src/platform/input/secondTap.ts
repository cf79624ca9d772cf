import type { GestureResponderEvent, ViewProps } from 'react-native';

const DOUBLE_TAP_MS = 400;
const FINGER = 24;
/** Taller views are containers of buttons. */
const TALLEST_BUTTON = 88;

/** React Native's own elements offer these fields of the DOM. */
export interface TouchedView {
  parentElement: TouchedView | null;
  offsetHeight: number;
  isConnected: boolean;
}

function pathOf(element: TouchedView | null): TouchedView[] {
  const path = [];
  for (let next = element; next; next = next.parentElement) path.push(next);
  return path;
}

/**
 * A double tap can hit two buttons: the first tap opens a page or closes a dialog, and the second lands on
 * what appears there. This ignores the second. For the app's outermost view.
 */
export function ignoreSecondTaps(): ViewProps {
  let first = { path: [] as TouchedView[], time: -Infinity, x: 0, y: 0 };
  return {
    onStartShouldSetResponderCapture: ({ nativeEvent, target }: GestureResponderEvent) => {
      const { timestamp: time, pageX: x, pageY: y } = nativeEvent;
      const path = pathOf(target as unknown as TouchedView);
      const isSecond =
        time - first.time < DOUBLE_TAP_MS && Math.hypot(x - first.x, y - first.y) < FINGER;
      // The two taps on one button may hit its icon and its label.
      const shared = path.find((element) => first.path.includes(element));
      // In a row of buttons, the tapped one may have been replaced by another.
      const tapped = shared && first.path[first.path.indexOf(shared) - 1];
      const isElsewhere =
        isSecond &&
        (!shared || shared.offsetHeight > TALLEST_BUTTON || tapped?.isConnected === false);
      first = { path: isElsewhere ? first.path : path, time, x, y };
      return isElsewhere;
    },
  };
}
