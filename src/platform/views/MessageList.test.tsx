/*
 * Draws two messages, feeds the list scroll events with made-up sizes, and checks both what it
 * asks of its parent and what its handle does. Offsets count from the newest message, because the
 * list is inverted.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { FlatList, Text } from 'react-native';

import { reads } from '../../testing/reads';
import { MessageList } from './MessageList';
import type { MessageListHandle } from './messageListProps';

test('older messages are asked for near the oldest, and a new one is followed near the newest', () => {
  const wantOlder = jest.fn();
  const list = createRef<MessageListHandle>();
  render(
    <MessageList
      ref={list}
      messages={['Bonjour', 'Merci']}
      keyOf={(message) => message}
      renderMessage={(message) => <Text>{message}</Text>}
      onOlderWanted={wantOlder}
      top={<Text>Début du salon</Text>}
    />,
  );
  // The list is turned over: it begins with the newest message.
  reads('Merci | Bonjour | Début du salon');
  // The distance left to the oldest end is 5000 - 500 - y: 4450 at y = 50, but only 20 at y =
  // 4480.
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.UNSAFE_getByType(FlatList), {
      nativeEvent: {
        contentOffset: { y },
        contentSize: { height: 5000 },
        layoutMeasurement: { height: 500 },
      },
    });
  scrollTo(50);
  expect(list.current!.isNearNewest()).toBe(true);
  expect(wantOlder).not.toHaveBeenCalled();
  scrollTo(4480);
  expect(list.current!.isNearNewest()).toBe(false);
  expect(wantOlder).toHaveBeenCalledTimes(1);

  // With both methods replaced, only the targets asked for are recorded.
  const toPlace = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  const toRow = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  list.current!.scrollToNewest();
  expect(toPlace).toHaveBeenCalledWith(expect.objectContaining({ offset: 0 }));
  // Rows count from the newest: Merci, at index 1 of 2, is row 1 - 1 = 0, and Bonjour is row 1. A
  // key that is not in the list scrolls nowhere, hence two calls for three keys.
  for (const key of ['Merci', 'Bonjour', 'Supprimé']) list.current!.scrollToMessage(key);
  expect(toRow.mock.calls.map(([{ index }]) => index)).toEqual([0, 1]);
  jest.restoreAllMocks();
});
