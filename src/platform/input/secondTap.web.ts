import type { ViewProps } from 'react-native';

const DOUBLE_TAP_MS = 400;
const FINGER = 24;
const PRESSABLE = 'a, button, input, textarea, [role], [tabindex]';

export function ignoreSecondTaps(): ViewProps {
  let first = { element: null as Element | null, time: -Infinity, x: 0, y: 0 };
  const ignore = (event: MouseEvent) => {
    const { target, detail, timeStamp: time, clientX: x, clientY: y } = event;
    const element = target instanceof Element ? (target.closest(PRESSABLE) ?? target) : null;
    // `detail` counts clicks, but not every browser counts taps.
    const isDoubleTap =
      (event as PointerEvent).pointerType === 'touch' &&
      time - first.time < DOUBLE_TAP_MS &&
      Math.hypot(x - first.x, y - first.y) < FINGER;
    const isSecond = detail > 1 || (detail > 0 && isDoubleTap);
    const isElsewhere = isSecond && element !== first.element;
    if (isElsewhere) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
    first = { element: isElsewhere ? first.element : element, time, x, y };
  };
  document.addEventListener('click', ignore, true);
  return {};
}
