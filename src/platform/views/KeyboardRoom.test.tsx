/*
 * Sends the keyboard's events to the component and reads the bottom padding that results. The page
 * is measured as 640 high, so a keyboard of 240 has its top at 400 and covers 640 - 400 = 240 of
 * the page in front.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet, Text } from 'react-native';

import { KeyboardRoom } from './KeyboardRoom';

test.each([
  ['the page in front makes room for the keyboard', true, 240],
  ['a page beneath stays as it is', false, 0],
])('%s', (_, isInFront, room) => {
  render(
    <KeyboardRoom isInFront={isInFront}>
      <Text>Message</Text>
    </KeyboardRoom>,
  );
  const { instance } = screen.UNSAFE_root.findAll((each) => each.instance?.measureInWindow)[0]!;
  instance.measureInWindow.mockImplementation((tell: (...box: number[]) => void) =>
    tell(0, 0, 360, 640),
  );
  const page = screen.getByText('Message').parent!.parent!;
  // The layout event makes the component measure itself; without it the page's end stays 0 and no
  // room is made.
  fireEvent(page, 'layout');
  const covered = () => StyleSheet.flatten(page.props.style).paddingBottom;
  const move = (event: string, height: number) =>
    act(() => {
      const endCoordinates = { height, screenY: 640 - height };
      DeviceEventEmitter.emit(event, { duration: 0, endCoordinates });
    });
  move('keyboardWillShow', 240);
  expect(covered()).toBe(room);
  move('keyboardWillHide', 0);
  expect(covered()).toBe(0);
});
