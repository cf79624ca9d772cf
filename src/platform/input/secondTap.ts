import type { GestureResponderEvent, ViewProps } from 'react-native';

const DOUBLE_TAP = 400;
const FINGER = 24;
/** Taller than this is no button any more, but what buttons stand in. */
const TALLEST_BUTTON = 88;

/** What React Native gives of a view, as browsers do. */
export interface TouchedView {
  parentElement: TouchedView | null;
  offsetHeight: number;
  /** Whether it is still on the screen. */
  isConnected: boolean;
}

function pathOf(element: TouchedView | null): TouchedView[] {
  const path = [];
  for (let next = element; next; next = next.parentElement) path.push(next);
  return path;
}

/**
 * The second half of a double tap lands on whatever the first has brought under the finger: a new
 * step's button, the page behind a dialog. It counts for nothing there. For the app's outermost view.
 */
export function ignoreSecondTaps(): ViewProps {
  let first = { path: [] as TouchedView[], time: -Infinity, x: 0, y: 0 };
  return {
    onStartShouldSetResponderCapture: ({ nativeEvent, target }: GestureResponderEvent) => {
      const { timestamp: time, pageX: x, pageY: y } = nativeEvent;
      const path = pathOf(target as unknown as TouchedView);
      const isSecond =
        time - first.time < DOUBLE_TAP && Math.hypot(x - first.x, y - first.y) < FINGER;
      // One tap may meet a button's icon and the next its label.
      const shared = path.find((element) => first.path.includes(element));
      // A row is no taller than its buttons: there the tapped one has made way for another.
      const tapped = shared && first.path[first.path.indexOf(shared) - 1];
      const isElsewhere =
        isSecond &&
        (!shared || shared.offsetHeight > TALLEST_BUTTON || tapped?.isConnected === false);
      first = { path: isElsewhere ? first.path : path, time, x, y };
      return isElsewhere;
    },
  };
}
