import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationContext } from '@react-navigation/native';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type ComponentProps, type ReactNode } from 'react';

import type { ApiResponse } from '../api/client/api';
import { hasKey, withAnswer, type ChatMessage } from '../utils/chatMessages';
import { useChatPages } from './useChatPages';

const at = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();
const said = (uuid: string, minutes = -5, content = uuid) => ({
  uuid,
  content,
  created_at: at(minutes),
});

let replies: ((rows: ChatMessage[] | null, hasMore?: boolean) => void)[];
let asked: number[];
const ask = (page: number) =>
  new Promise<ApiResponse<ChatMessage[]>>((resolve) => {
    asked.push(page);
    replies.push((data, hasMore = false) =>
      resolve(data ? { success: true, data, pagination: { hasMore } } : { success: false }),
    );
  });

let isInFront: boolean;
const page = { isFocused: () => isInFront } as ComponentProps<typeof NavigationContext>['value'];
const Page = ({ children }: { children: ReactNode }) =>
  createElement(NavigationContext, { value: page }, children);

async function open(...rows: ChatMessage[]) {
  replies = [];
  asked = [];
  isInFront = true;
  const { result } = renderHook(
    () => useChatPages({ ask, isOwn: () => true, storeAs: { name: 'messages' } }),
    { wrapper: Page },
  );
  await waitFor(() => expect(replies).toHaveLength(1));
  await act(async () => replies[0]!(rows));
  const texts = () => result.current.messages.map(({ content }) => content);
  const load = () => void result.current.loadNewest({ quietly: true });
  return { chat: result, texts, load };
}

beforeEach(() => AsyncStorage.clear());

test('a text that is deleted right after it was sent does not come back', async () => {
  const { chat, texts, load } = await open(said('Salut'));
  const row = { ...said('local-9', 0, 'Oups'), tempId: 'local-9', pending: true };
  act(() => chat.current.change((list) => [...list, row]));
  act(load);
  act(() => chat.current.change((list) => withAnswer(list, 'local-9', said('s9', 0, 'Oups'))));
  act(() => chat.current.change((list) => list.filter((each) => !hasKey(each, 's9'))));
  await act(async () => replies[1]!([said('Salut'), said('s9', 0, 'Oups')]));
  expect(texts()).toEqual(['Salut']);
});

test('the first message of a short chat goes when its author deletes it', async () => {
  const { texts, load } = await open(said('Oups', -9), said('Salut'));
  act(load);
  await act(async () => replies[1]!([said('Salut')]));
  expect(texts()).toEqual(['Salut']);
});

test('older messages come page by page, each once, and stay while the newest load again', async () => {
  const { chat, texts, load } = await open();
  act(load);
  await act(async () => replies[1]!([said('e', -2), said('f', -1)], true));
  const older = () =>
    act(async () => {
      chat.current.loadOlder();
      chat.current.loadOlder();
    });
  await older();
  expect(chat.current.isLoadingOlder).toBe(true);
  await act(async () => replies[2]!(null));
  await older();
  await act(async () => replies[3]!([said('c', -4), said('d', -3)], true));
  await older();
  await act(async () => replies[4]!([said('a', -6), said('b', -5)]));
  expect(chat.current).toMatchObject({ hasOlder: false, isLoadingOlder: false });
  await older();
  expect(asked).toEqual([1, 1, 2, 2, 3]);
  act(load);
  await act(async () => replies[5]!([said('f', -1), said('g', 0)], true));
  expect(texts().join('')).toBe('abcdefg');
  expect(chat.current.hasOlder).toBe(false);
});

test('messages are not marked as read while another page covers them', async () => {
  const { load } = await open(said('Salut'));
  isInFront = false;
  act(load);
  isInFront = true;
  act(load);
  expect(asked).toEqual([1, 1]);
});

test('a chat that cannot be loaded says so until it is tried again', async () => {
  const { chat, texts } = await open();
  act(() => void chat.current.loadNewest());
  await act(async () => replies[1]!(null));
  expect(chat.current).toMatchObject({
    failure: 'Impossible de charger les messages.',
    isLoading: false,
  });
  act(() => chat.current.retry());
  expect(chat.current).toMatchObject({ failure: null, isLoading: true });
  await act(async () => replies[2]!([said('Salut')]));
  expect([texts(), chat.current.isLoading]).toEqual([['Salut'], false]);
});
