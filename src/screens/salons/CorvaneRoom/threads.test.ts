import { firstOfThread, threadRows, type RoomMessage, type ThreadOrder } from './threads';

/** "A" was written at 01:00, "B" at 02:00, and so on. */
const message = (uuid: string, answered: string | null = null, more: object = {}): RoomMessage => ({
  uuid,
  content: uuid,
  author_uuid: 'm',
  author_name: 'Miora',
  created_at: `2026-03-02T0${uuid.charCodeAt(0) - 64}:00:00Z`,
  reply_to_uuid: answered,
  ...more,
});
const reactions = (...counts: number[]) => ({
  reactions: counts.map((count, index) => ({ emoji: String(index), count, userReacted: false })),
});
/** Each row as its depth and name, the thread's number of answers after its first message. */
const drawn = (messages: RoomMessage[], order: ThreadOrder = 'chrono', open: string[] = []) =>
  threadRows(messages, order, new Set(open))
    .map(({ message: { uuid }, depth, replyCount }) =>
      depth ? `${depth}${uuid}` : `${uuid}:${replyCount}`,
    )
    .join(' ');

const thread = [
  message('A', null, reactions(1, 1)),
  message('C', 'B'),
  message('D', 'A'),
  message('B', 'A'),
];

test.each<[string, RoomMessage[], ThreadOrder, string[], string]>([
  ['a closed thread', thread, 'chrono', [], 'A:3'],
  ['an open one, in depth and by time', thread, 'chrono', ['A'], 'A:3 1B 2C 1D'],
  [
    'a closed one, with an answer that was not sent',
    [...thread, message('E', 'B', { failed: true })],
    'chrono',
    [],
    'A:4 2E',
  ],
  [
    'a time written in another zone',
    [message('B'), message('A', null, { created_at: '2026-03-02T04:00:00+03:00' })],
    'chrono',
    [],
    'A:0 B:0',
  ],
  ['an answer to what is not loaded', [message('B', 'Z'), message('A')], 'chrono', [], 'A:0 B:0'],
  [
    'an answer to a message of this phone',
    [message('A', null, { server_uuid: 's' }), message('B', 's')],
    'chrono',
    ['s'],
    'A:1 1B',
  ],
  [
    'answers in a circle',
    [message('A', 'B'), message('B', 'A'), message('C')],
    'chrono',
    [],
    'C:0',
  ],
  [
    'the most debated first, then the newest',
    [message('A'), message('B'), message('C', null, reactions(1)), message('D'), message('E', 'D')],
    'reactions',
    [],
    'D:1 C:0 B:0 A:0',
  ],
])('%s', (_, messages, order, open, expected) => {
  expect(drawn(messages, order, open)).toBe(expected);
});

test('a new answer changes the first row of its thread, and no other', () => {
  const known = [message('A'), message('B'), message('C')];
  const before = threadRows(known, 'chrono', new Set());
  const after = threadRows([...known, message('D', 'B')], 'chrono', new Set());
  expect(after.map((row, index) => row === before[index])).toEqual([true, false, true]);
});

test('a day is written once, and again after the answers of an open thread', () => {
  const later = message('E', null, { created_at: '2026-03-03T01:00:00Z' });
  const messages = [message('A'), message('B'), message('C', 'B'), message('D'), later];
  const days = (open: string[]) =>
    threadRows(messages, 'chrono', new Set(open)).map(({ day }) => day);
  const [monday, tuesday] = ['lundi 2 mars', 'mardi 3 mars'];
  expect(days([])).toEqual([monday, null, null, tuesday]);
  expect(days(['B'])).toEqual([monday, null, null, monday, tuesday]);
});

test.each([
  ['C', 'A'],
  ['A', 'A'],
])('%s stands in the thread of %s', (uuid, first) => {
  const found = thread.find((each) => each.uuid === uuid)!;
  expect(firstOfThread(thread, found).uuid).toBe(first);
});
