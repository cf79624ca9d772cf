import { scriptedFetch } from '../testing/scriptedFetch';
import { adminMembers } from './adminMembers';
import { books } from './books';
import { cataloguing } from './cataloguing';
import { outcomeOf } from './client/attempt';
import { normRow } from './followUp';
import { livingBooks } from './livingBooks';
import { messages } from './messages';
import { ownAccount } from './ownAccount';
import { places } from './places';
import { preferences } from './preferences';
import { readingChallenges } from './readingChallenges';
import { salonPanels } from './salonPanels';
import { salons } from './salons';
import { searchMisses } from './searchMisses';
import { secrets } from './secrets';
import { testers } from './testers';
import { memberBatches } from './transfers';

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
    () => salonPanels.ratings('salon'),
    { data: [{ rating: 4 }] },
  ],
  [
    'a number in words',
    { data: [{ title: 'Une vie', rating_avg: 'aucune', session_count: '3' }] },
    () => livingBooks.list(1, ''),
    { data: [{ title: 'Une vie', session_count: 3 }] },
  ],
  [
    'a list from its end',
    { data: [{ created_at: '2025-03-03' }, { created_at: '2025-03-02' }] },
    () => salons.messages('salon', { limit: 60 }),
    { data: [{ created_at: '2025-03-02' }, { created_at: '2025-03-03' }] },
  ],
  [
    'a message that has a number alone',
    { data: [{ id: '7', content: 'Salama' }] },
    () => messages.list('soa', 1, 30),
    { data: [{ uuid: '7', id: 7, content: 'Salama' }] },
  ],
  [
    'relay points, of which one is out of service',
    { data: [{ id: 1, is_active: 0 }, { id: 2 }] },
    () => places.openDepots(),
    { data: [{ id: 2 }] },
  ],
  ['no record as an empty one', { data: {} }, cataloguing.currentSession, {}],
  ['no list', { data: null }, () => books.wishlist(), { data: [] }],
  [
    'a challenge whose key is made of digits',
    { data: [{ id: '007', joined: '1', reward: null }] },
    readingChallenges.mine,
    { data: [{ id: '007', joined: true }] },
  ],
  [
    'three names for a date, and others for the figures',
    { data: { user_position: '2', estimated_date: 'mai', userEstimatedDate: 'juin' } },
    () => books.queue('zadig'),
    {
      data: {
        user_position: '2',
        userPosition: 2,
        estimated_date: 'mai',
        userEstimatedDate: 'juin',
        estimatedDate: 'juin',
      },
    },
  ],
  [
    'a refusal that names its code otherwise',
    { success: false, error_code: 'DEDUPLICATED' },
    () => searchMisses.add('Zadig', { title: 'Zadig' }),
    { success: false, error_code: 'DEDUPLICATED', code: 'DEDUPLICATED' },
  ],
];

const written = { book: '1', days: 7, tags: null, empty: {}, createdAt: 'lundi', is_read: 1 };

/** Members read these as they stand. */
const AS_WRITTEN: [what: string, answer: object, ask: () => Promise<object>][] = [
  ['the own data', { data: { ...written, messages: [written] } }, preferences.exportData],
  ['own data of which there are none', { data: {} }, preferences.exportData],
  ['a mood that was never set', { data: {} }, ownAccount.mood],
  ['why no book is eligible', { data: [], diagnostic: { stats: written } }, memberBatches.eligible],
  [
    'what a tester did',
    { data: { events: [{ meta: written }], summary: written } },
    () => testers.timeline(1),
  ],
  ['how a key was tested', { data: { details: written } }, () => secrets.test('SMS')],
];

test.each(AS_WRITTEN)('%s stays as the service wrote it', async (_what, answer, ask) => {
  scriptedFetch(() => ({ body: { success: true, ...answer } }));
  expect(await ask()).toStrictEqual({ success: true, ...answer });
});

test.each(FORMS)('%s', async (_what, answer, ask, read) => {
  scriptedFetch(() => ({ body: { success: true, ...answer } }));
  expect(await ask()).toStrictEqual({ success: true, ...read });
});

test('a request that is followed up reads the same in both spellings', () => {
  const row = { borrowUuid: 'l', ageDays: 9, queuePosition: 2, reason: 'En voyage' };
  const sent = {
    borrow_uuid: 'l',
    age_days: 9,
    queue_position: 2,
    holder_unavailable_reason: 'En voyage',
    holder_unavailable_at: '2026-03-01',
    request_reminder_at: '2026-03-02',
  };
  const read = normRow(sent);
  expect(read).toMatchObject({ ...row, relayed: true, lastReminderAt: '2026-03-02' });
  expect(normRow({ ...row, relayed: true, lastReminderAt: '2026-03-02' })).toEqual(read);
});

/** As the service still has them after a change that never arrived. */
const UNCHANGED: [what: string, record: object, change: () => Promise<object>][] = [
  [
    'a contributor by role alone',
    { role: 'contributor' },
    () => adminMembers.giveRole('soa', 'contributor', false),
  ],
  [
    'an administrator by a flag',
    { is_admin: '1' },
    () => adminMembers.giveRole('soa', 'admin', false),
  ],
];

/** As the service has them after a change whose answer was lost. */
const CHANGED: typeof UNCHANGED = [
  [
    'an administrator by another name',
    { user_role: 'admin' },
    () => adminMembers.giveRole('soa', 'admin', true),
  ],
  [
    'a living book that nobody can meet',
    { uuid: 'vie', is_available: null },
    () => livingBooks.toggle('vie', false),
  ],
];

test.each([
  ...UNCHANGED.map((row) => [...row, false] as const),
  ...CHANGED.map((row) => [...row, true] as const),
])('after a lost answer, %s: %j', async (_what, record, change, isDone) => {
  scriptedFetch(({ method }) =>
    method === 'GET' ? { body: { success: true, data: record } } : new TypeError('cut'),
  );
  const outcome = await outcomeOf(change());
  expect(outcome instanceof Error).toBe(!isDone);
});
