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
  ['an hour with a living book', { type: 'living_book' }, { name: 'MyLivingBook' }],
  ['a salon without a key', { type: 'corvane_join_request' }, { name: 'Community' }],
])('%s', (_name, notification, route) => {
  expect(getNotificationRoute(notification)).toEqual(route);
});

test.each<[Role | undefined, string, object]>([
  ['user', 'admin_validation', tab('Profile')],
  ['admin', 'admin_validation', { name: 'AdminPendingMembers', params: { memberUuid: 'm' } }],
  [undefined, 'other', { name: 'AdminDashboard' }],
])('an administration notice for the role %s, action %s', (role, action, route) => {
  globalThis.__teziUserRole = role;
  expect(getNotificationRoute({ type: 'admin', data: { action, memberUuid: 'm' } })).toEqual(route);
});
