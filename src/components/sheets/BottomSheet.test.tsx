import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, Modal, StyleSheet, Text } from 'react-native';

import { BottomSheet } from './BottomSheet';

const closers = () => screen.getAllByLabelText('Fermer la fenêtre');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['auto', 0.85 * Dimensions.get('window').height],
  ['60%', 0.6 * Dimensions.get('window').height],
  [300, 300],
] as const)('with %j is %d points high', (snapHeight, height) => {
  render(<BottomSheet visible snapHeight={snapHeight} title="Retour" />);
  const heights: unknown[] = [];
  for (let view = screen.getByText('Retour').parent; view; view = view.parent) {
    heights.push(StyleSheet.flatten(view.props.style)?.height);
  }
  expect(heights).toContainEqual(expect.closeTo(height));
});

it.each([
  [{}, 3],
  [{ dismissable: false }, 0],
  [{ locked: true }, 0],
])('%j: the cross, a tap outside and the back button close %d times', (props, times) => {
  const onClose = jest.fn();
  render(<BottomSheet visible onClose={onClose} {...props} />);
  expect(closers()).toHaveLength(2);
  for (const closer of closers()) fireEvent.press(closer);
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  expect(onClose).toHaveBeenCalledTimes(times);
});

it('exists while it is open, and says once when it has gone', () => {
  const onClosed = jest.fn();
  const sheet = (visible: boolean) => (
    <BottomSheet visible={visible} onClosed={onClosed}>
      <Text>Contenu</Text>
    </BottomSheet>
  );
  render(sheet(false));
  expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
  screen.rerender(sheet(true));
  screen.getByText('Contenu');

  screen.rerender(sheet(false));
  expect(onClosed).not.toHaveBeenCalled();
  fireEvent(screen.UNSAFE_getByType(Modal), 'dismiss');
  act(() => jest.runAllTimers());
  expect(onClosed).toHaveBeenCalledTimes(1);
  expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
});
