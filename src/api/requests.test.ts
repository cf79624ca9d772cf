import { waitFor } from '@testing-library/react-native';

import { scriptedFetch } from '../testing/scriptedFetch';
import { storeSession } from '../testing/storeSession';
import { adminBorrows } from './adminBorrows';
import { adminMembers } from './adminMembers';
import { auth } from './auth';
import { books } from './books';
import { borrows, reservations } from './borrows';
import { catalogRequests } from './catalogRequests';
import { cataloguing } from './cataloguing';
import { readQueue } from './client/offlineStore';
import { queryClient } from './client/queryClient';
import type { Topic } from './client/reloads';
import { configuration } from './configuration';
import { copies } from './copies';
import { devices } from './devices';
import { followUp } from './followUp';
import { friends, follows } from './friends';
import { handovers } from './handovers';
import { home } from './home';
import { livingBooks } from './livingBooks';
import { members } from './members';
import { messages } from './messages';
import { notifications } from './notifications';
import { ownAccount } from './ownAccount';
import { places } from './places';
import { preferences } from './preferences';
import { reading } from './reading';
import { recommendations } from './recommendations';
import { relayPoints } from './relayPoints';
import { reminders } from './reminders';
import { reviews } from './reviews';
import { riddles } from './riddles';
import { salonPanels } from './salonPanels';
import { salons } from './salons';
import { searchMisses } from './searchMisses';
import { testers } from './testers';
import { relayTransfers, transfers } from './transfers';

type Send = () => Promise<unknown>;

const loan = { borrow_uuid: 'l' };
const here = { lat: -18.9, lng: 47.5 };

/**
 * Requests that the association's service would also take when something in them is missing or mixed up: a filter, a
 * note, the choice between two paths. It would do something else without a word.
 */
const REQUESTS: [what: string, send: Send, request: string, body?: unknown][] = [
  ['books of one genre', () => books.ofGenre('Roman'), 'GET /api/books?genre=Roman&limit=6'],
  ['all own books', () => books.mine(), 'GET /api/books/mine'],
  ['a page of own books', () => books.mine(2), 'GET /api/books/mine?page=2&limit=50'],
  ['books around', () => books.nearby(25), 'GET /api/books/nearby?radius=25&limit=100'],
  [
    'books around, on Home',
    () => home.nearbyBooks(here, 10, 8),
    'GET /api/social/nearby-books?lat=-18.9&lng=47.5&radius=10&limit=8',
  ],
  [
    'relay points around',
    () => places.openDepots(here),
    'GET /api/depots?lat=-18.9&lng=47.5&radius=50',
  ],
  [
    'relay members who can take a copy',
    () => copies.holders({ relayOnly: 1, search: 'Aina' }),
    'GET /api/books/members-search?limit=50&relayOnly=1&search=Aina',
  ],
  [
    'members to name in a text',
    () => friends.searchPublic('a&b', { limit: 8, mention: 1 }),
    'GET /api/friends/search-public?q=a%26b&limit=8&mention=1',
  ],
  [
    'contributors of the month',
    () => members.topContributors('month'),
    'GET /api/social/top-contributors?period=month',
  ],
  ['new recommendations', recommendations.recompute, 'GET /api/users/me/recommendations?refresh=1'],
  [
    'who may run a relay point',
    () => relayPoints.findResponsible('Aina'),
    'GET /api/users/search?q=Aina&limit=10&exclude_relay=1',
  ],
  [
    'a tester',
    () => testers.list({ limit: 20, offset: 40, search: 'Aina' }),
    'GET /api/admin/testers?limit=20&offset=40&search=Aina',
  ],
  [
    'copies by their distance',
    () => copies.list('b', here),
    'GET /api/books/b/copies?lat=-18.9&lng=47.5',
  ],
  [
    'reviews of one member',
    () => reviews.list({ author: 'soa', limit: 5, page: 2 }),
    'GET /api/reviews?author=soa&limit=5&page=2',
  ],
  [
    'hours as a living book',
    () => livingBooks.sessions('book', ['pending', 'confirmed']),
    'GET /api/living-books/sessions/mine?role=book&status=pending,confirmed',
  ],
  [
    'the report of what is shown',
    () => adminBorrows.report({ status: 'overdue', search: 'Aina' }),
    'GET /api/admin/borrows/active/export.pdf?status=overdue&search=Aina',
  ],

  [
    'a copy that was chosen',
    () => borrows.request({ bookUuid: 'b', dueDays: 21, copyUuid: 'c' }),
    'POST /api/borrows',
    { bookUuid: 'b', dueDays: 21, copyUuid: 'c' },
  ],
  [
    'why a book cannot be lent now',
    () => borrows.declareUnavailable('l', 'En voyage'),
    'PATCH /api/borrows/l/respond',
    { action: 'unavailable', reason: 'En voyage' },
  ],
  [
    'a return to a member',
    () => borrows.returnTo('l', 'member', 7),
    'PATCH /api/borrows/l/return',
    { returnToType: 'member', returnToId: 7 },
  ],
  ['a return to oneself', () => borrows.selfReturn('l'), 'POST /api/borrows/l/self-return'],
  ['a loan that is over', () => borrows.selfClose('l'), 'POST /api/borrows/l/self-close'],
  ['a turn passed over', () => reservations.skip('l'), 'POST /api/reservations/l/skip'],
  [
    'why a copy is withdrawn',
    () => copies.withdraw('b', 'c', 'damaged', 'Pages collées'),
    'POST /api/books/b/copies/c/withdraw',
    { status: 'damaged', reason: 'Pages collées' },
  ],
  [
    'a parcel',
    () => transfers.sendParcel(['c'], { toType: 'depot', toId: 2 }, 'national'),
    'POST /api/transfers/parcel',
    { copyUuids: ['c'], toType: 'depot', toId: 2, transferType: 'national' },
  ],
  [
    'copies that are handed over',
    () => transfers.handOver(['c'], { toType: 'member', toId: 4 }),
    'POST /api/transfers/handover',
    { copyUuids: ['c'], toType: 'member', toId: 4 },
  ],
  [
    'several copies of a scanned title',
    () => cataloguing.scan('s', { isbn: '978', conditionState: 'Usé', copyCount: 3 }),
    'POST /api/retroactive/inventory-session/s/scan',
    { isbn: '978', conditionState: 'Usé', copyCount: 3 },
  ],
  [
    'a refused transfer',
    () => relayTransfers.respond('t', 'reject', 'Plus de place'),
    'PATCH /api/depots/transfers/t/respond',
    { action: 'reject', note: 'Plus de place' },
  ],
  [
    'a wish with all that is known of the book',
    () =>
      searchMisses.add('moby', {
        title: 'Moby Dick',
        author: 'Melville',
        isbn: '978',
        coverUrl: '/m.jpg',
        publishedDate: '1851',
        pages: '',
      }),
    'POST /api/wishlist/search-miss',
    {
      query: 'moby',
      title: 'Moby Dick',
      author: 'Melville',
      isbn: '978',
      coverUrl: '/m.jpg',
      publishedDate: '1851',
    },
  ],
  [
    'the goal of a year',
    () => reading.saveGoal(24, 2027),
    'POST /api/users/me/goal',
    { target_books: 24, year: 2027 },
  ],

  ['the end of a friendship', () => friends.remove('soa'), 'DELETE /api/friends/soa'],
  [
    'a friend request that is refused',
    () => friends.respond('soa', 'reject'),
    'PATCH /api/friends/soa/respond',
    { action: 'reject' },
  ],
  ['a member to follow', () => follows.add('soa'), 'POST /api/follows/soa', {}],
  [
    'a picture in a conversation',
    () => messages.sendPicture('soa', '/p.jpg'),
    'POST /api/messages/soa',
    { content: '', attachment_url: '/p.jpg', attachment_type: 'image' },
  ],
  [
    'a reaction taken back',
    () => messages.removeReaction('m', '👍'),
    'DELETE /api/messages/m/react',
    { emoji: '👍' },
  ],
  [
    'a reaction to a comment',
    () => reviews.react('r', 'c', 'heart', true),
    'POST /api/reviews/r/comments/c/react',
    { emoji: 'heart' },
  ],
  [
    'a comment that an administrator removes',
    () => reviews.removeCommentAsAdmin('r', 'c'),
    'DELETE /api/reviews/r/comments/c/admin',
  ],
  [
    'an hour that was rated',
    () => livingBooks.rate('s', { rating: 4, comment: 'Merci' }),
    'POST /api/living-books/sessions/s/rate',
    { rating: 4, comment: 'Merci' },
  ],
  [
    'one of several votes taken back',
    () => salonPanels.removeVote('s', 'p', 0),
    'DELETE /api/corvane/s/polls/p/vote',
    { optionIndex: 0 },
  ],
  [
    'all votes taken back',
    () => salonPanels.removeVote('s', 'p'),
    'DELETE /api/corvane/s/polls/p/vote',
  ],
  [
    'a message that is no longer pinned',
    () => salons.pin('s', 'm', false),
    'PATCH /api/corvane/s/messages/m/pin',
    { pinned: false },
  ],
  ['a closed salon', () => salons.archive('s'), 'PATCH /api/corvane/s', { is_archived: true }],
  [
    'how far a salon has read',
    () => salons.setBook('s', { bookId: 7, currentMilestone: 'Chapitre 3' }),
    'PUT /api/corvane/s/current-book',
    { bookId: 7, currentMilestone: 'Chapitre 3' },
  ],
  [
    'a moderator less',
    () => salons.setModerator('s', 'soa', 'demote'),
    'POST /api/corvane/s/moderators',
    { userUuid: 'soa', action: 'demote' },
  ],
  [
    'who may join a salon',
    () => salons.letIn('s', 'soa'),
    'POST /api/corvane/s/invite',
    { userUuid: 'soa', action: 'approve_join' },
  ],
  [
    'an unread notification',
    () => notifications.markUnread(7),
    'PATCH /api/notifications/7/unread',
    {},
  ],
  [
    'a notification off the top',
    () => notifications.unpin(7),
    'PATCH /api/notifications/7/unpin',
    {},
  ],
  [
    'what others may see',
    () => preferences.savePrivacy({ privacy_show_phone: false }),
    'PATCH /api/preferences/privacy',
    { privacy_show_phone: false },
  ],
  [
    'why an account is closed',
    () => ownAccount.disable('secret', 'Je pars'),
    'POST /api/users/me/disable',
    { password: 'secret', reason: 'Je pars' },
  ],

  [
    'more days, and why',
    () => adminBorrows.extend(loan, 7, ' Malade '),
    'PATCH /api/admin/borrows/l/extend',
    { extraDays: 7, note: 'Malade' },
  ],
  [
    'where the book of a closed loan is',
    () => adminBorrows.forceClose(loan, { depotId: 3 }, ' '),
    'POST /api/admin/borrows/l/force-close',
    { depotId: 3 },
  ],
  [
    'why a newcomer is rejected',
    () => adminMembers.reject('soa', 'Illisible'),
    'PATCH /api/admin/members/soa/reject',
    { reason: 'Illisible' },
  ],
  [
    'a certificate that is refused',
    () => adminMembers.judgeDocument('soa', 0),
    'PATCH /api/admin/members/soa/verify-residence-doc',
    { verified: 0 },
  ],
  [
    'a suspension of some days',
    () => adminMembers.suspend('soa', { reason: 'Retards', durationDays: 30 }),
    'PATCH /api/admin/members/soa/suspend',
    { reason: 'Retards', durationDays: 30 },
  ],
  [
    'a request that is given to somebody else, with a note',
    () => followUp.decide('l', 'reassign', 'Vu avec Aina'),
    'POST /api/admin/borrows/l/reassign',
    { note: 'Vu avec Aina' },
  ],
  [
    'why loans are paused',
    () => configuration.pause('Inventaire'),
    'POST /api/admin/borrows/pause',
    { reason: 'Inventaire' },
  ],
  [
    'a member who keeps no relay point any more',
    () => adminMembers.giveRole('soa', 'relay', false),
    'PATCH /api/admin/members/soa/demote-relay',
    {},
  ],
  [
    'why a book is not taken into the catalogue',
    () => catalogRequests.reject('r', 'Doublon'),
    'POST /api/admin/catalog-requests/r/reject',
    { reason: 'Doublon' },
  ],
  [
    'a reminder by push',
    () => reminders.notify('l', 'push'),
    'POST /api/admin/reminders/l/notify',
    { channel: 'push' },
  ],
];

test.each(REQUESTS)('%s', async (_what, send, ...wanted) => {
  const sent = scriptedFetch(() => ({}));
  await send();
  const requests = sent.map(({ method, path, body }) =>
    body === undefined ? [`${method} ${path}`] : [`${method} ${path}`, body],
  );
  expect(requests).toEqual([wanted]);
});

test('the phone names its own session where others end: it stays signed in', async () => {
  await storeSession();
  const sent = scriptedFetch(() => ({}));
  await devices.list();
  await devices.signOutOthers();
  await auth.changePassword('bonne-lecture', '482913');
  expect(sent.map(({ refreshToken }) => refreshToken)).toEqual(['refresh', 'refresh', 'refresh']);
});

test.each([
  ['only scanning knows', true, { success: true }],
  ['nobody knows', false, { success: false, message: 'Code inconnu.' }],
])('the code of a parcel that %s', async (_what, isKnown, outcome) => {
  scriptedFetch(({ path }) =>
    path === '/api/qr/scan'
      ? { body: { success: isKnown, message: 'QR invalide.' } }
      : { body: { success: false, message: 'Code inconnu.' } },
  );
  expect(await handovers.validateParcel('TZ-1')).toMatchObject(outcome);
});

test('of many loans, those that were really extended are counted', async () => {
  const answers = [{ success: true }, { success: false }, { success: true }];
  scriptedFetch(() => ({ body: answers.shift() }));
  const steps = jest.fn();
  expect(await adminBorrows.extendAll([loan, loan, loan], 7, steps)).toBe(2);
  expect(steps.mock.calls).toEqual([[1], [2], [3]]);
});

test.each<[title: string, send: Send]>([
  ["Demande d'emprunt de « Zadig »", () => borrows.request({ bookUuid: 'b', dueDays: 7 }, 'Zadig')],
  ["Demande d'extension de « Zadig »", () => borrows.extend('l', 7, 'Zadig')],
  ["Demande d'extension", () => borrows.extend('l', 7)],
])('a request that waits on the phone has a name, should it fail: %s', async (title, send) => {
  scriptedFetch(() => new TypeError('offline'));
  await expect(send()).rejects.toThrow('mise en file');
  expect((await readQueue()).map(({ options }) => options.title)).toEqual([title]);
});

const KINDS: Topic[] = [
  'books',
  'challenges',
  'copies',
  'inventory',
  'loans',
  'member',
  'members',
  'requests',
  'reviews',
  'riddle',
  'transfers',
  'wishes',
];

/** Changes that show on pages of several kinds. */
test.each<[what: string, old: string, send: Send]>([
  ['a loan was asked for', 'copies loans', () => borrows.request({ bookUuid: 'b', dueDays: 7 })],
  ['more days were asked for', 'copies loans', () => borrows.extend('l', 7)],
  ['a loan was cancelled', 'copies loans', () => borrows.cancel('l')],
  ['a code was scanned', 'copies loans transfers', () => handovers.scan('code')],
  ['a copy was withdrawn', 'copies loans', () => copies.withdraw('b', 'c', 'lost')],
  ['a title came back', 'books copies', () => books.restore('b')],
  ['a wish was made', 'wishes', () => books.toggleWishlist('b', true)],
  ['a wish was taken back', 'requests wishes', () => searchMisses.remove(7)],
  [
    'a declared book was accepted',
    'books copies loans requests',
    () => catalogRequests.approve('r'),
  ],
  ['an inventory was abandoned', 'books copies inventory', () => cataloguing.abandonSession('s')],
  ['a review was deleted', 'books reviews', () => reviews.remove('r')],
  ['a title was guessed', 'challenges riddle', () => riddles.guess('Zadig')],
  ['a transfer was accepted', 'copies transfers', () => relayTransfers.respond('t', 'accept')],
  ['a relay point was closed', 'copies members transfers', () => relayPoints.change(3, {})],
  ['the own name was changed', 'member members', () => members.updateMe({ name: 'Soa' })],
])('after %s, pages load again that show: %s', async (_what, old, send) => {
  scriptedFetch(() => ({}));
  queryClient.clear();
  const load = (kind: Topic) =>
    queryClient.fetchQuery({ queryKey: [kind], queryFn: () => 1, meta: { shows: [kind] } });
  await Promise.all(KINDS.map(load));
  await send();
  const isOld = (kind: Topic) => queryClient.getQueryState([kind])?.isInvalidated;
  await waitFor(() => expect(KINDS.filter(isOld).join(' ')).toBe(old));
});
