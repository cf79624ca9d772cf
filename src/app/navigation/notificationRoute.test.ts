import type { Role } from '../../api/auth';
import { getNotificationRoute } from './notificationRoute';

const tab = (screen: string, params?: object) => ({ name: 'MainTabs', params: { screen, params } });

test.each<[string, object | null, object | null]>([
  ['nothing', null, null],
  ['no type', { type: '', action: 'relay_removal' }, null],
  ['a type that leads nowhere', { type: 'constructor' }, null],
  ['a promotion, whatever its type', { type: 'new', action: 'relay_promotion' }, tab('Profile')],
  ['a loan request', { type: 'borrow_request' }, tab('Borrows', { initialTab: 'requests' })],
  [
    'data as JSON text',
    { type: 'new_book', data: '{"bookUuid":"b1"}' },
    { name: 'BookDetail', params: { bookUuid: 'b1' } },
  ],
  ['data that cannot be read', { type: 'new_book', data: '{"bookUuid' }, tab('Catalogue')],
  [
    'an empty key',
    { type: 'borrow_reassigned', data: { bookUuid: '' } },
    tab('Borrows', { initialTab: 'requests' }),
  ],
  [
    'a message, by push',
    { type: 'message', senderUuid: 'm1', title: 'Nouveau : Message de Lova R.' },
    { name: 'Conversation', params: { userUuid: 'm1', userName: 'Lova R.' } },
  ],
  [
    'a message without a name',
    { type: 'message', senderUuid: 'm1', title: 'Message de ' },
    { name: 'Conversation', params: { userUuid: 'm1', userName: '' } },
  ],
  [
    'a mention without its comment',
    { type: 'review_mention', reviewUuid: 'r1' },
    { name: 'ReviewDetail', params: { reviewUuid: 'r1', scrollCommentUuid: null } },
  ],
  [
    'an invitation with both salon keys',
    { type: 'corvane_invite', corvaneUuid: 'c', roomUuid: 'r' },
    { name: 'CorvaneRoom', params: { uuid: 'r' } },
  ],
  [
    'a salon message with both salon keys',
    { type: 'corvane', corvaneUuid: 'c', roomUuid: 'r', messageUuid: 'm' },
    { name: 'CorvaneRoom', params: { uuid: 'c', initialMessageUuid: 'm' } },
  ],
  [
    'a registration to approve, by push',
    { type: 'admin', action: 'admin_validation', userUuid: 'u', memberUuid: 'm' },
    { name: 'AdminPendingMembers', params: { memberUuid: 'u' } },
  ],
  ['an hour with a living book', { type: 'living_book' }, { name: 'MyLivingBook' }],
  ['a salon without a key', { type: 'corvane_join_request' }, { name: 'Community' }],
  [
    'somebody who wants to join a salon',
    { type: 'corvane_join_request', roomUuid: 'r', requesterUuid: 'm1', requesterName: 'Lova' },
    {
      name: 'CorvaneRoom',
      params: { uuid: 'r', pendingRequester: { uuid: 'm1', name: 'Lova' } },
    },
  ],
])('%s', (_name, notification, route) => {
  expect(getNotificationRoute(notification)).toEqual(route);
});

const data = {
  bookUuid: 'b',
  eventUuid: 'e',
  friendUuid: 'f',
  reviewUuid: 'r',
  commentUuid: 'c',
  roomUuid: 's',
};

test.each<[types: string, route: object]>([
  [
    'borrow_accepted borrow_rejected borrow_request_reminder',
    tab('Borrows', { initialTab: 'requests' }),
  ],
  [
    'borrow_reminder borrow_reminder_push borrow_due borrow_overdue relay_grace transfer_parcel',
    tab('Borrows', { initialTab: 'active' }),
  ],
  [
    'return_confirmed return_destination return_undone book_claimed batch_receive member_batch_receive',
    tab('Borrows', { initialTab: 'active' }),
  ],
  ['book_returned', tab('Borrows', { initialTab: 'history' })],
  ['reservation reservation_confirmed', tab('Borrows', { initialTab: 'reservations' })],
  [
    'borrow_unavailable borrow_request_expired catalog_approved',
    { name: 'BookDetail', params: { bookUuid: 'b' } },
  ],
  ['catalog_rejected', tab('Catalogue')],
  ['event event_reminder', { name: 'EventDetail', params: { uuid: 'e' } }],
  ['friend_request friend_accepted', { name: 'UserProfile', params: { userUuid: 'f' } }],
  ['review_like review_comment', { name: 'ReviewDetail', params: { reviewUuid: 'r' } }],
  [
    'comment_reply comment_reaction',
    { name: 'ReviewDetail', params: { reviewUuid: 'r', scrollCommentUuid: 'c' } },
  ],
  ['corvane_join_approved', { name: 'CorvaneRoom', params: { uuid: 's' } }],
  ['account_update', tab('Profile')],
  ['gamification badge_unlocked', tab('Profile', { initialTab: 'success' })],
])('%s: each leads to its page', (types, route) => {
  for (const type of types.split(' '))
    expect([type, getNotificationRoute({ type, data })]).toEqual([type, route]);
});

test.each([
  ['message', 'Messages'],
  ['friend_request', 'Friends'],
  ['event', 'Community'],
  ['review_like', 'Community'],
])('a notification "%s" that names no record leads to the list: %s', (type, name) => {
  expect(getNotificationRoute({ type })).toEqual({ name });
});

test.each<[Role | undefined, string, object]>([
  ['user', 'admin_validation', tab('Profile')],
  ['admin', 'admin_validation', { name: 'AdminPendingMembers', params: { memberUuid: 'm' } }],
  ['super_admin', 'admin_validation', { name: 'AdminPendingMembers', params: { memberUuid: 'm' } }],
  ['super_admin', 'other', { name: 'AdminDashboard' }],
  [undefined, 'other', { name: 'AdminDashboard' }],
])('an administration notice for the role %s, action %s', (role, action, route) => {
  globalThis.__teziUserRole = role;
  expect(getNotificationRoute({ type: 'admin', data: { action, memberUuid: 'm' } })).toEqual(route);
});
