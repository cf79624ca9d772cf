import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Platform, Text, View } from 'react-native';

import { drag, layOut, movesOf } from '../../testing/drag';
import { SwipeRow } from './SwipeRow';

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('a swipe to the left uncovers what a row offers; one back, or its use, covers it', () => {
  jest.useFakeTimers();
  // In browsers the animation runs in JavaScript, where a test can follow it.
  jest.replaceProperty(Platform, 'OS', 'web');
  render(
    <SwipeRow action={(close) => <Text onPress={close}>Supprimer</Text>}>
      <Text>Message</Text>
    </SwipeRow>,
  );
  const [row] = screen.UNSAFE_getAllByType(View);
  const swipe = (to: number) => drag(row!, [[200, 0]], [[to, 0]]);
  const settle = () => act(() => jest.advanceTimersByTime(300));
  const uncover = () => {
    swipe(100);
    layOut(screen.getByText('Supprimer'), 80);
    settle();
    expect(movesOf(screen.getByText('Message'))).toEqual({ translateX: -80 });
  };
  uncover();
  swipe(300);
  settle();
  expect(screen.queryByText('Supprimer')).toBeNull();
  uncover();
  fireEvent.press(screen.getByText('Supprimer'));
  settle();
  expect(screen.queryByText('Supprimer')).toBeNull();
});
