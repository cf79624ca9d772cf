import { act, renderHook, waitFor } from '@testing-library/react-native';

import { rememberMember } from '../api/client/lastMember';
import { dequeue, enqueue, updateEntry } from '../api/client/offlineStore';
import { newRow, type ChatMessage } from '../utils/chatMessages';
import { useChatPages } from './useChatPages';
import { useUnsentTexts } from './useUnsentTexts';

const PATH = '/api/messages/soa';
const said = (uuid: string, minutes: number, content: string) => ({
  uuid,
  content,
  created_at: new Date(Date.now() + minutes * 60_000).toISOString(),
});

test('of two equal texts, the first to arrive does not show twice', async () => {
  await rememberMember('hery');
  const request = { method: 'POST', body: '{"content":"Ok"}' };
  const first = await enqueue(PATH, request);
  const second = await enqueue(PATH, request);

  const data: ChatMessage[] = [said('s0', -5, 'Salut')];
  const ask = async () => ({ success: true, data: [...data], pagination: { hasMore: false } });
  const isOwn = () => true;
  const { result } = renderHook(() => {
    const chat = useChatPages({ ask, isOwn, storeAs: { name: 'messages' } });
    useUnsentTexts(chat, {
      path: PATH,
      isOwn,
      createRow: (content) => newRow(content, Date.now()),
    });
    return chat;
  });
  const texts = () => result.current.messages.map(({ content }) => content);
  await waitFor(() => expect(texts()).toEqual(['Salut', 'Ok', 'Ok']));

  // Its answer gets lost.
  await act(() => updateEntry(first, { sentAt: Date.now() }));
  data.push(said('s1', 0, 'Ok'));
  await act(() => result.current.loadNewest({ quietly: true }));
  await act(() => updateEntry(second, { others: ['x'] }));
  expect(texts()).toEqual(['Salut', 'Ok', 'Ok']);
  await act(() => dequeue(first, 's1'));
  expect(texts()).toEqual(['Salut', 'Ok', 'Ok']);
});
