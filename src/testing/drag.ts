import { act, fireEvent } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

export type Finger = [x: number, y: number];

/** Puts one or two fingers down, moves them from step to step, and lifts them. */
export function drag(view: ReactTestInstance, ...steps: Finger[][]) {
  let time = 0;
  let before = steps[0]!;
  const event = (fingers: Finger[]) => {
    time += 200;
    const touches = fingers.map(([x, y]) => ({ pageX: x, pageY: y, locationX: x, locationY: y }));
    const touchBank = fingers.map(([currentPageX, currentPageY], index) => {
      const [previousPageX, previousPageY] = before[index]!;
      const places = { currentPageX, currentPageY, previousPageX, previousPageY };
      return { touchActive: true, currentTimeStamp: time, ...places };
    });
    before = fingers;
    return {
      nativeEvent: { touches, ...touches[0] },
      touchHistory: {
        touchBank,
        numberActiveTouches: fingers.length,
        indexOfSingleActiveTouch: 0,
        mostRecentTimeStamp: time,
      },
    };
  };
  const tell = (name: string, fingers: Finger[]) =>
    act(() => {
      view.props[name](event(fingers));
    });
  tell('onResponderGrant', steps[0]!);
  for (const step of steps.slice(1)) tell('onResponderMove', step);
  tell('onResponderRelease', steps.at(-1)!);
}

/** Jest measures nothing: a view that goes by its size is told it. */
export const layOut = (view: ReactTestInstance, width: number, height = width) =>
  fireEvent(view, 'layout', { nativeEvent: { layout: { width, height } } });

/** How a view, or the nearest one around it, is moved and enlarged. */
export function movesOf(view: ReactTestInstance): object {
  const { transform } = StyleSheet.flatten(view.props.style) ?? {};
  const isDrawn = typeof view.type === 'string' && !!transform;
  return isDrawn ? Object.assign({}, ...transform) : movesOf(view.parent!);
}
