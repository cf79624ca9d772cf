import { scriptedFetch } from '../testing/scriptedFetch';
import { cataloguing } from './cataloguing';
import { livingBooks } from './livingBooks';
import { messages } from './messages';
import { salons } from './salons';

/** The service writes one answer in several forms, from family to family and from version to version. */
const FORMS: [what: string, answer: object, ask: () => Promise<object>, read: object][] = [
  [
    'a list wrapped in a record',
    { data: { conversations: [{ user_uuid: 'soa', unread: '2' }] } },
    messages.conversations,
    { data: [{ user_uuid: 'soa', unread: 2 }] },
  ],
  [
    'the same list bare, with another name for a number',
    { data: [{ user_uuid: 'soa', unread_count: 2 }] },
    messages.conversations,
    { data: [{ user_uuid: 'soa', unread: 2, unread_count: 2 }] },
  ],
  [
    'a list wrapped by its own name',
    { data: { ratings: [{ rating: '4' }] } },
    () => salons.ratings('salon'),
    { data: [{ rating: 4 }] },
  ],
  [
    'a number in words',
    { data: [{ title: 'Une vie', rating_avg: 'aucune', session_count: '3' }] },
    () => livingBooks.list(1, ''),
    { data: [{ title: 'Une vie', session_count: 3 }] },
  ],
  ['no record as an empty one', { data: {} }, cataloguing.currentSession, {}],
];

test.each(FORMS)('%s', async (_what, answer, ask, read) => {
  scriptedFetch(() => ({ body: { success: true, ...answer } }));
  expect(await ask()).toStrictEqual({ success: true, ...read });
});
