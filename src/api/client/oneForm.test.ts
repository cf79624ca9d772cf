import { execFileSync } from 'node:child_process';

import { inOneForm } from './oneForm';

test.each([
  ['null is no field', { success: true, data: null, message: null }, { success: true }],
  [
    'entries of lists stay',
    { my_votes: ['1', null], tags: [null, '2'] },
    { my_votes: [1, null], tags: [null, '2'] },
  ],
  [
    'a copy without a place is at the head office',
    { location_type: null, current_location_type: 'depot' },
    { location_type: 'unknown', current_location_type: 'depot' },
  ],
  [
    'numbers',
    { active_borrows: '9', latitude: '-18.90', rating: '4.5' },
    { active_borrows: 9, latitude: -18.9, rating: 4.5 },
  ],
  ['what only looks like one', { title: '1984', isbn: '9782070', phone: '0340000001' }, null],
  [
    'a telephone number that lost its quotes, beside a flag',
    { phone: 340000001, privacy_show_phone: 1 },
    { phone: '340000001', privacy_show_phone: true },
  ],
  ['words in place of numbers', { published_year: 'vers 1900', distance: '' }, null],
  [
    'words where only numbers belong',
    { rating: 'NaN', count: '', latitude: ' -18.9°', book_id: 'B-1' },
    { latitude: -18.9, book_id: 'B-1' },
  ],
  ['keys of digits', { id: '007' }, null],
  ['an empty record for none', { data: {}, meta: {} }, { meta: {} }],
  ['an emptied record', { data: { mood: null } }, { data: {} }],
  [
    'flags',
    { in_wishlist: '0', is_read: 1, is_active: '1', joined: 'false', hasMore: 0 },
    { in_wishlist: false, is_read: true, is_active: true, joined: false, hasMore: false },
  ],
  ['lists that are none', { tags: 'a, b', rows: null, zones: {}, slots: [] }, { slots: [] }],
  ['flags whose form matters', { isEnabled: 0, is_retroactive: true }, null],
  [
    'two names for one field',
    { createdAt: 'now', user_position: '2' },
    { createdAt: 'now', created_at: 'now', user_position: '2', userPosition: 2 },
  ],
  ['a field that has its name already', { coverUrl: 'a', cover_url: 'b' }, null],
  [
    'endless names',
    { user_name: 'A'.repeat(20000), bio: 'B'.repeat(2400) },
    { user_name: `${'A'.repeat(2000)}…`, bio: 'B'.repeat(2400) },
  ],
  [
    'times without a zone, which are those of Madagascar',
    { created_at: '2027-03-01T10:00:00', endsAt: '2027-03-01 10:00', due_date: '2027-03-01' },
    {
      created_at: '2027-03-01T10:00:00+03:00',
      endsAt: '2027-03-01T10:00+03:00',
      due_date: '2027-03-01',
    },
  ],
  ['times that need none', { date: '2027-03-01T10:00:00.000Z', content: '2027-03-01 10:00' }, null],
  [
    'records in records',
    { data: [{ book: { pages: '3', genre: null } }] },
    { data: [{ book: { pages: 3 } }] },
  ],
])('%s', (_, sent, read) => {
  expect(inOneForm(sent)).toStrictEqual(read ?? sent);
});

test('the listed fields are those of the record types', () => {
  execFileSync(process.execPath, ['scripts/make-answer-fields.mjs', '--check']);
});
