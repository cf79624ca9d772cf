import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';

import { NotificationsProvider } from '../../session/NotificationsProvider';
import { SocketProvider } from '../../session/SocketProvider';
import { bodiesOf } from '../../testing/bodiesOf';
import { interrupt } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { NotificationBell } from './NotificationBell';

jest.mock('socket.io-client', () => jest.requireActual('../../testing/fakeChannel'));

afterEach(() => jest.restoreAllMocks());

const Page = () => (
  <SocketProvider>
    <NotificationsProvider>
      <NotificationBell />
    </NotificationsProvider>
  </SocketProvider>
);

const PREVIEW = 'GET /api/notifications?page=1&limit=3&unread_only=true';
const MARK_READ = 'PATCH /api/notifications/read';
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const refused = () => Response.json({ success: false });
const lost = () => Promise.reject(new TypeError('Network request failed'));

test('held down, the bell shows the first unread notifications and marks all read', async () => {
  const answers = new Map<string, () => Response | Promise<Response>>();
  const asked = interrupt((request) => answers.get(request)?.());
  const navigation = await openScreen('Catalogue', Page);
  const bell = await button(/^Notifications, \d+ non lues$/);

  fireEvent(bell, 'longPress');
  const shown = await screen.findAllByRole('button', { name: / — ouvrir$/ });
  const rows = shown.length;
  expect(rows).toBe(3);
  // Title and text.
  expect(within(shown[0]!).getAllByText(/./)).toHaveLength(2);

  answers.set(MARK_READ, lost);
  await press('Tout marquer comme lu');
  await button('Tout marquer comme lu');
  await press('Fermer');
  await button(/\d+ non lues$/);

  // Screen readers offer the long press as an action. The old preview stays when the service fails.
  answers.set(PREVIEW, refused);
  fireEvent(await button(/^Notifications,/), 'accessibilityAction', {
    nativeEvent: { actionName: 'longpress' },
  });
  expect(await screen.findAllByRole('button', { name: / — ouvrir$/ })).toHaveLength(rows);
  expect(asked.filter((request) => request === PREVIEW)).toHaveLength(2);
  fireEvent.press(screen.getAllByRole('button', { name: / — ouvrir$/ })[0]!);
  expect(navigation.getCurrentRoute()?.name).toBe('Notifications');
  act(() => navigation.goBack());

  answers.clear();
  fireEvent(await button(/^Notifications,/), 'longPress');
  await press('Tout marquer comme lu');
  await screen.findByText('Aucune notification non lue.');
  expect(bodiesOf('PATCH')).toContainEqual({ ids: 'all' });
  expect(await button('Tout marquer comme lu')).toBeDisabled();
  await press('Voir tout');
  expect(navigation.getCurrentRoute()?.name).toBe('Notifications');
  act(() => navigation.goBack());
  expect(navigation.getCurrentRoute()?.name).toBe('Catalogue');
  expect(screen.queryByText('Voir tout')).toBeNull();
});

test.each([
  [0, ', aucune non lue', null],
  [99, ', 99 non lues', '99'],
  [100, ', 100 non lues', '99+'],
  // The service does not answer: there may be some.
  [null, '', null],
])('%s unread are spoken "%s" and shown as %s', async (total_unread, spoken, badge) => {
  const asked = interrupt((request) =>
    request === 'GET /api/notifications/unread-count'
      ? Response.json({ success: total_unread !== null, total_unread })
      : undefined,
  );
  await openScreen('Catalogue', Page);
  await waitFor(() => expect(asked).toContain('GET /api/notifications/unread-count'));
  await button(`Notifications${spoken}`);
  expect(screen.queryByText(/^\d+\+?$/)?.props.children?.toString() ?? null).toBe(badge);
});
