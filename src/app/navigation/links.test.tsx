import AsyncStorage from '@react-native-async-storage/async-storage';
import { findFocusedRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import * as Notifications from 'expo-notifications';

import { auth } from '../../api/auth';
import { queryClient } from '../../api/client/queryClient';
import { interrupt } from '../../testing/interrupt';
import { storeSession } from '../../testing/storeSession';
import { App } from '../App';
import { linking } from './linking';
import { navigationRef } from './navigationRef';

const tap = (identifier: string, title: string, data: object) =>
  ({ notification: { request: { identifier, content: { title, data } } } }) as never;
const tapOnIos = (identifier: string, payload: object) => {
  const request = {
    identifier,
    content: { title: '', data: null },
    trigger: { type: 'push', payload },
  };
  return { notification: { request } } as never;
};

jest.mock('expo-notifications', () => ({
  ...jest.requireActual('expo-notifications'),
  getLastNotificationResponse: jest.fn(),
  addNotificationResponseReceivedListener: jest.fn(() => ({ remove: () => undefined })),
}));

test.each([
  'books-nearby BooksNearby',
  'catalogue Catalogue',
  'community Community',
  'corvane Corvane',
  'depots Depots',
  'events Events',
  'find-relay FindRelay',
  'forgot-password ForgotPassword',
  'home Home',
  'notifications Notifications',
  'register Register',
  'wishlist Wishlist',
])('a link and its page: %s', (link) => {
  const [path, name] = link.split(' ');
  const state = linking.getStateFromPath!(path!, linking.config as never);
  expect(findFocusedRoute(state!)?.name).toBe(name);
});

test.each([
  ['book/b-1', 'BookDetail', { bookUuid: 'b-1' }],
  ['book/b-1/journey', 'BookJourney', { bookUuid: 'b-1' }],
  ['transferts', 'Borrows', undefined],
  ['espace?initialTab=success', 'Profile', { initialTab: 'success' }],
  ['community?initialSubTab=events', 'Community', { initialSubTab: 'events' }],
  ['conversation/m-1', 'Conversation', { userUuid: 'm-1' }],
  ['event/e-1', 'EventDetail', { uuid: 'e-1' }],
  ['profile/m-1', 'UserProfile', { userUuid: 'm-1' }],
  ['map?focusLat=1&focusLng=2', 'Map', { focusLat: '1', focusLng: '2' }],
  ['reviews?filter=mine', 'Reviews', { filter: 'mine' }],
  ['catalogue?mode=review&wishlistOnly=true', 'Catalogue', { mode: 'review' }],
  ['salon/s-1?initialTab=polls&uuid=s-2#x', 'CorvaneRoom', { uuid: 's-1', initialTab: 'polls' }],
  ['espace?pickedLat=1&pickedLng=2', 'Profile', undefined],
  ['recap/2025', 'AnnualRecap', { year: '2025' }],
  ['AdminDashboard', undefined, undefined],
])('the link "%s" opens %s', (path, name, params) => {
  const state = linking.getStateFromPath!(path, linking.config as never);
  const route = state && findFocusedRoute(state);
  expect([route?.name, route?.params]).toEqual([name, params]);
});

test('a push that was tapped while nobody was signed in is not followed by whoever signs in next', async () => {
  jest
    .mocked(Notifications.getLastNotificationResponse)
    .mockReturnValue(tap('0', 'Message de Soa', { type: 'message', senderUuid: 'soa' }));
  await AsyncStorage.multiSet([
    ['tezi_first_login_done', '1'],
    ['tezi_onboarded', '1'],
  ]);
  render(<App />);
  fireEvent.changeText(await screen.findByLabelText(/^Numéro de téléphone/), '034 00 000 01');
  fireEvent.changeText(screen.getByLabelText(/^Mot de passe \(/), 'demo-1234');
  fireEvent.press(screen.getByRole('button', { name: 'Se connecter' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Home'));
  await new Promise((done) => setTimeout(done, 300));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Home');
});

test('a tapped push leads to its page: the one that started the app once, others as they come', async () => {
  jest
    .mocked(Notifications.getLastNotificationResponse)
    .mockReturnValue(
      tap('1', 'Message de Soa', { type: 'message', senderUuid: 'soa', notifId: '42' }),
    );
  const asked = interrupt();
  await AsyncStorage.setItem('tezi_first_login_done', '1');
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeSession(data);
  render(<App />);

  const route = () => navigationRef.isReady() && navigationRef.getCurrentRoute();
  await waitFor(() =>
    expect(route()).toMatchObject({
      name: 'Conversation',
      params: { userUuid: 'soa', userName: 'Soa' },
    }),
  );
  await waitFor(() => expect(asked).toContain('PATCH /api/notifications/42/read'));
  const wishes = { queryKey: ['wishes'], queryFn: () => 1, meta: { shows: ['wishes' as const] } };
  await queryClient.fetchQuery(wishes);
  const [listener] = jest.mocked(Notifications.addNotificationResponseReceivedListener).mock
    .lastCall as [(response: never) => void];
  await act(async () => listener(tap('1', '', { type: 'event', eventUuid: 'e' })));
  await act(async () => listener(tapOnIos('2', { type: 'new_book', bookUuid: 'b' })));
  await waitFor(() => expect(route()).toMatchObject({ name: 'BookDetail' }));
  expect(navigationRef.getRootState()?.routes).toHaveLength(3);
  // What the push tells of loads again.
  expect(queryClient.getQueryState(['wishes'])?.isInvalidated).toBe(true);

  // Each form being filled in keeps its own page, or its text could be saved for another record.
  const [x, y] = [
    { uuid: 'x', name: 'Lalana' },
    { uuid: 'y', name: 'Lalana' },
  ];
  for (const [name, field] of [
    ['BookReview', 'book'],
    ['CorvaneForm', 'salon'],
  ] as const) {
    const forms = [x, y, null].map((record) => ({ name, params: { [field]: record } }));
    for (const { params } of forms) act(() => navigationRef.navigate(name, params as never));
    expect(navigationRef.getRootState()?.routes.slice(-3)).toMatchObject(forms);
  }
});
