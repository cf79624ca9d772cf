import {
  keyToAnswer,
  newRow,
  serviceKey,
  withAnswer,
  withLiveMessage,
  withNewestPage,
  withOlderPage,
  withPress,
  type ChatMessage,
} from './chatMessages';

interface Message extends ChatMessage {
  reactions?: object[];
  from?: 'me';
}

/**
 * `message('3')` is a message of the service at minute 3; `message('3 ok')` is this member's, with the text
 * "ok".
 */
function message(written: string): Message {
  const [minute = '', text] = written.split(' ');
  return {
    uuid: minute,
    content: text ?? `texte ${minute}`,
    created_at: new Date(Number(minute) * 60_000).toISOString(),
    ...(text && { from: 'me' }),
  };
}
const messages = (written: string) => written.split(', ').filter(Boolean).map(message);
const local = (minute: number, content: string, more: Partial<Message> = {}): Message => ({
  ...message(`${minute} ${content}`),
  uuid: `local-${minute}`,
  tempId: `local-${minute}`,
  pending: true,
  ...more,
});
const isOwn = ({ from }: Message) => from === 'me';
const keys = (list: Message[]) => list.map(serviceKey).join(' ');

test.each<[string, Message[], string, { before?: string; keepsOlder?: boolean }, string]>([
  ['the page takes the place of what was there', messages('1, 2'), '1, 2, 3', {}, '1 2 3'],
  ['a text on its way stays', [...messages('1'), local(2, 'ok')], '1', {}, '1 local-2'],
  ['a failed one, too', [local(2, 'ok', { pending: false, failed: true })], '1', {}, '1 local-2'],
  ['a text delivered later is told by its text', [local(2, 'ok')], '1, 9 ok', {}, '1 9'],
  [
    'two rows with one text, one of them delivered',
    [local(2, 'ok'), local(3, 'ok')],
    '9 ok',
    {},
    '9 local-3',
  ],
  ['the same text of long ago is another message', [local(60, 'ok')], '1 ok', {}, '1 local-60'],
  [
    'an accepted text gives way to its record',
    [local(2, 'ok', { pending: false, server_uuid: '2' })],
    '1, 2 ok',
    {},
    '1 2',
  ],
  [
    'what came while the page was on its way',
    messages('1, 2, 3'),
    '1, 2',
    { before: '1, 2' },
    '1 2 3',
  ],
  ['a message that the service no longer has', messages('1, 2, 3'), '1, 3', {}, '1 3'],
  ['older pages go', messages('1, 2, 3'), '3, 4', {}, '3 4'],
  ['or stay', messages('1, 2, 3'), '3, 4', { keepsOlder: true }, '1 2 3 4'],
  [
    'unless something would be missing between',
    messages('1, 2'),
    '8, 9',
    { keepsOlder: true },
    '8 9',
  ],
])('the newest page: %s', (_, list, page, { before, keepsOlder }, expected) => {
  const asked = before === undefined ? list : messages(before);
  expect(keys(withNewestPage(list, messages(page), { before: asked, isOwn, keepsOlder }))).toBe(
    expected,
  );
});

test('only what the service knows can be answered', () => {
  expect([keyToAnswer('4'), keyToAnswer(newRow('ok', 0).uuid)]).toEqual(['4', undefined]);
});

test('an older page repeats nothing', () => {
  expect(keys(withOlderPage(messages('3, 4'), messages('1, 2, 3')))).toBe('1 2 3 4');
});

test.each<[string, Message[], string, Partial<Message>[]]>([
  ['a new one', messages('1'), '2', [{ uuid: '1' }, { uuid: '2' }]],
  [
    'the echo of a text comes before its answer',
    [local(2, 'ok'), local(3, 'ok')],
    '4 ok',
    [
      { uuid: 'local-2', server_uuid: '4', pending: false },
      { uuid: 'local-3', pending: true },
    ],
  ],
  [
    'the text on its way is meant, not one that waits or has failed, whatever the clocks say',
    [
      local(90, 'ok', { failed: true, pending: false }),
      local(91, 'ok', { queuedAt: 1 }),
      local(92, 'ok'),
    ],
    '4 ok',
    [{ server_uuid: '4' }, { failed: true }, { queuedAt: 1 }],
  ],
  [
    'a text that has come back waits no longer, though its answer was lost',
    [local(2, 'ok', { queuedAt: 1 })],
    '4 ok',
    [{ server_uuid: '4', queuedAt: undefined }],
  ],
  [
    'a text stands where the service has it, not where it was written',
    [local(2, 'ok'), ...messages('3, 5')],
    '4 ok',
    [{ uuid: '3' }, { server_uuid: '4' }, { uuid: '5' }],
  ],
  [
    'a reaction to what is not read yet adds nothing',
    messages('5, 6'),
    '4 ok',
    [{ uuid: '5' }, { uuid: '6' }],
  ],
  [
    'and after it',
    [local(2, 'ok', { pending: false, server_uuid: '4' })],
    '4 ok',
    [{ uuid: 'local-2', server_uuid: '4' }],
  ],
])('live: %s', (_, list, came, expected) => {
  const live = message(came);
  const after = withLiveMessage(list, live, isOwn(live));
  expect(after).toHaveLength(expected.length);
  expect(after).toMatchObject(expected);
});

const heart = [{ emoji: '❤️', count: 1 }];
const sent = { ...message('4 ok'), id: 2, reactions: [] };

test.each<[string, Message[], Partial<Message>[]]>([
  [
    'texts of one instant stand in the order of the service',
    [local(2, 'ok'), { ...message('4'), uuid: 'a', id: 1 }, { ...message('4'), uuid: 'b', id: 3 }],
    [{ uuid: 'a' }, { server_uuid: '4', pending: false }, { uuid: 'b' }],
  ],
  [
    'a heart given before it stays',
    [local(2, 'ok', { reactions: heart })],
    [{ server_uuid: '4', reactions: heart }],
  ],
  [
    'so does one that the channel brought',
    [local(2, 'ok', { pending: false, server_uuid: '4', reactions: heart })],
    [{ server_uuid: '4', reactions: heart }],
  ],
])('the answer to a text: %s', (_, list, expected) => {
  expect(withAnswer(list, 'local-2', sent)).toMatchObject(expected);
});

test('a press gives a reaction or takes it back', () => {
  const heart = { emoji: '❤️', count: 2, user_reacted: true };
  const thumb = { emoji: '👍', count: 1, user_reacted: true };
  const press = (emoji: string) => withPress([heart, thumb], emoji, 'user_reacted');
  expect(press('❤️')).toEqual([{ ...heart, count: 1, user_reacted: false }, thumb]);
  expect(press('👍')).toEqual([heart]);
  expect(press('😂')).toEqual([heart, thumb, { emoji: '😂', count: 1, user_reacted: true }]);
});
