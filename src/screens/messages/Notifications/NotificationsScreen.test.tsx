import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { View } from 'react-native';

import { tellNews } from '../../../api/client/reloads';
import {
  notifications,
  type Notification,
  type NotificationData,
} from '../../../api/notifications';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { SwipeRow } from '../../../components/lists/SwipeRow';
import { NotificationsProvider } from '../../../session/NotificationsProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { drag } from '../../../testing/drag';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { dayRecap, groupByDate, messageOf } from './notificationFacts';
import { NotificationsScreen } from './NotificationsScreen';

const App = () => (
  <TeziAlertProvider>
    <NotificationsProvider>
      <NotificationsScreen />
    </NotificationsProvider>
  </TeziAlertProvider>
);
const open = () => openScreen('Notifications', App);
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const NEVER = new Promise<never>(() => undefined);
const MESSAGE = /^Nouveau message, non lue — Message de Tahina Rakotomavo — Tu passes/;

afterEach(() => jest.restoreAllMocks());

test('notifications are grouped by local days, and the day is summed up', () => {
  const now = new Date(2026, 4, 20, 15, 30).getTime();
  const midnight = new Date(2026, 4, 20).getTime();
  const day = 24 * 3600 * 1000;
  const at = (id: number, time: number | undefined, type = 'borrow_due') =>
    ({ id, type, created_at: time && new Date(time).toISOString() }) as Notification;
  const rows = [
    at(1, now + day),
    at(2, midnight, 'review_like'),
    at(3, midnight - 1),
    at(4, midnight - day),
    at(5, midnight - day - 1),
    at(6, midnight - 7 * day),
    at(7, midnight - 7 * day - 1),
    at(8, undefined),
  ];
  const groups = groupByDate(rows, now);
  expect(groups.map(({ title, rows }) => [title, ...rows.map(({ id }) => id)])).toEqual([
    ["Aujourd'hui", 1, 2],
    ['Hier', 3, 4],
    ['Cette semaine', 5, 6],
    ['Plus ancien', 7, 8],
  ]);
  expect(dayRecap(rows, now)).toEqual(['1 emprunt à rendre', "1 mention J'aime"]);
  expect(dayRecap(rows.slice(2), now)).toEqual([]);
});

const actors = ['Miora', 'Tahina', 'Soa'].map((name) => ({ uuid: name, name }));
test.each<[NotificationData | string | null, string, string]>([
  [{ actors, count: 5 }, 'review_like', 'Miora et 4 autres ont aimé votre revue'],
  [
    { actors: actors.slice(1) },
    'corvane',
    'Tahina et 1 autre ont interagi dans vos salons Corvane',
  ],
  [
    { actors: [{ uuid: '', name: ' ' }], count: 3 },
    'x',
    "Quelqu'un et 2 autres ont interagi avec vous",
  ],
  [
    ` ${JSON.stringify({ actors })} `,
    'review_comment',
    'Miora et 2 autres ont commenté votre revue',
  ],
  [{ actors, count: 1 }, 'review_like', 'Bonjour'],
  [{ actors: [], count: 5 }, 'review_like', 'Bonjour'],
  ['{', 'review_like', 'Bonjour'],
  [null, 'review_like', 'Bonjour'],
])('with the data %j a %s says "%s"', (data, type, text) => {
  expect(messageOf({ id: 1, type, data, body: 'Bonjour' })).toBe(text);
});

test('a notification opens its page at once, and counts as read though the mark gets no answer', async () => {
  interrupt((request) => (request.endsWith('/read') ? NEVER : undefined));
  const navigation = await open();
  await screen.findByText('16 non lues');
  await press(MESSAGE);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: { userName: 'Tahina Rakotomavo' },
  });
  act(() => navigation.goBack());
  await button(/^Nouveau message, lue — Message de Tahina Rakotomavo — Tu passes/);
});

test('an answer is sent once; a refused one can be given again, a lost one is asked after', async () => {
  let replies = 0;
  const asked = interrupt((request, answer) => {
    if (!request.endsWith('/respond')) return undefined;
    replies += 1;
    if (replies === 1) return Response.json({ success: false });
    return loseAnswer(answer);
  });
  await open();
  await button(/^Demande d'ami, non lue/);
  const accept = () => fireEvent.press(screen.getAllByRole('button', { name: /^Accepter/ })[0]!);
  act(accept);
  expect(screen.getAllByRole('button', { name: 'Refuser' })[0]).toBeDisabled();
  act(accept);
  await screen.findByText('Échec.');
  expect(replies).toBe(1);

  act(accept);
  await screen.findByText("Demande d'ami acceptée.");
  await button(/^Demande d'ami, lue/);
  await screen.findByText('15 non lues');
  expect(replies).toBe(2);
  expect(asked.filter((request) => request.endsWith('/read'))).toHaveLength(1);
});

test('each question is answered where it belongs; the service hears of no refused request to join', async () => {
  const kinds = [
    ['corvane_invite', { corvaneUuid: 's1', roomName: 'Polars' }],
    ['corvane_join_request', { roomUuid: 's2', requesterUuid: 'u2', requesterName: 'Soa' }],
    ['friend_request', { friendUuid: 'u3' }],
  ] as const;
  const rows = [...kinds, ...kinds].map(([type, data], id) => ({ id, type, data, title: type }));
  const read = new Set<number>();
  const asked = interrupt((request) => {
    const [, id] = /(\d+)\/read$/.exec(request) ?? [];
    if (id) read.add(Number(id));
    const isList = request.startsWith('GET /api/notifications?');
    const data = isList && rows.map((row) => ({ ...row, is_read: read.has(row.id) }));
    return id || isList || /respond$|invite$/.test(request)
      ? Response.json({ success: true, data })
      : undefined;
  });
  await open();
  await screen.findAllByRole('button', { name: 'Invitation salon, non lue — corvane_invite' });
  for (const [answer, text] of [
    ['Accepter', 'Vous avez rejoint le salon « Polars ».'],
    ['Accepter', 'Soa a été ajouté au salon.'],
    ['Accepter', "Demande d'ami acceptée."],
    ['Refuser', 'Invitation refusée.'],
    ['Refuser', 'Demande refusée.'],
    ['Refuser', "Demande d'ami refusée."],
  ] as const) {
    const left = screen.getAllByRole('button', { name: answer });
    fireEvent.press(left[0]!);
    await screen.findByText(text);
    // An answered question has no buttons any more.
    await waitFor(() =>
      expect(screen.queryAllByRole('button', { name: answer })).toHaveLength(left.length - 1),
    );
  }
  expect(asked.filter((request) => /respond$|invite$/.test(request))).toEqual([
    'POST /api/corvane/s1/invitation/respond',
    'POST /api/corvane/s2/invite',
    'PATCH /api/friends/u3/respond',
    'POST /api/corvane/s1/invitation/respond',
    'PATCH /api/friends/u3/respond',
  ]);
  expect([...bodiesOf('POST'), ...bodiesOf('PATCH')]).toEqual(
    expect.arrayContaining([
      { action: 'accept' },
      { userUuid: 'u2', action: 'approve_join' },
      { action: 'decline' },
      { action: 'reject' },
    ]),
  );
});

test('the options of a notification mark and pin it, and take both back; one button marks them all', async () => {
  const asked = interrupt();
  await open();
  const choose = async (name: RegExp, choice: string) => {
    fireEvent(await button(name), 'longPress');
    await press(choice);
    await waitFor(() => expect(screen.queryByText('Options de notification')).toBeNull());
  };
  const unread = /^Nouveau like, non lue — Vos revues plaisent/;
  const card = await button(unread);
  reads(
    `+9 | Nouveau like | Il y a 6h | Vos revues plaisent |
    Aina Andriamihaja et 11 autres ont aimé votre revue`,
    card,
  );
  const borrow = /^Emprunt accepté, non lue/;
  await press('Filtrer : Emprunts');
  await button(borrow);
  expect(screen.queryByRole('button', { name: unread })).toBeNull();
  await press('Filtrer : Social');
  await button(unread);
  expect(screen.queryByRole('button', { name: borrow })).toBeNull();
  const read = /^Nouveau like, lue — Vos revues plaisent/;
  await choose(unread, 'Marquer comme lu');
  await screen.findByText('15 non lues');
  await button(read);
  await press('Filtrer : Non lues');
  await button(MESSAGE);
  expect(screen.queryByRole('button', { name: read })).toBeNull();
  await press('Filtrer : Toutes');
  await choose(read, 'Épingler');
  await screen.findByText('Notification épinglée.');
  await choose(/^Nouveau like, lue, épinglée — Vos/, 'Désépingler');
  await screen.findByText('Notification désépinglée.');
  await choose(read, 'Marquer comme non lu');
  await screen.findByText('16 non lues');
  await button(unread);
  const marks = asked.flatMap((request) => /^PATCH .*\/(\w+)$/.exec(request)?.[1] ?? []);
  expect(marks).toEqual(['read', 'pin', 'unpin', 'unread']);

  await press('Marquer toutes les 16 notifications comme lues');
  await button(read);
  expect(screen.queryByText(/non lues?$/)).toBeNull();
});

test('an invitation to a salon was accepted though its answer was lost', async () => {
  interrupt((request, answer) =>
    request.endsWith('/invitation/respond') ? loseAnswer(answer) : undefined,
  );
  await open();
  const card = await button(/^Invitation salon, non lue/);
  const buttons = screen.getAllByRole('button', {
    name: /^(Accepter|Invitation salon, non lue.*)$/,
  });
  fireEvent.press(buttons[buttons.indexOf(card) + 1]!);
  await screen.findByText(/^Vous avez rejoint le salon « .* »\.$/);
  await button(/^Invitation salon, lue/);
  const unread = async () => (await notifications.unreadCount()).total_unread;
  await waitFor(async () => expect(await unread()).toBe(15));
});

test('what is being removed stays away while the list loads again, and comes back when refused', async () => {
  let refuse = () => {};
  interrupt((request) =>
    request.startsWith('DELETE')
      ? new Promise((resolve) => {
          refuse = () => resolve(Response.json({ success: false, message: 'Pas maintenant.' }));
        })
      : undefined,
  );
  await open();
  // The dialog's own stands after those that the rows uncover.
  const remove = () =>
    fireEvent.press(screen.getAllByRole('button', { name: 'Supprimer' }).at(-1)!);
  fireEvent(await button(MESSAGE), 'longPress');
  await screen.findByText('Options de notification');
  remove();
  await screen.findByText('Cette action est irréversible.');
  remove();
  await screen.findByText('15 non lues');
  expect(screen.queryByRole('button', { name: MESSAGE })).toBeNull();
  await act(async () => tellNews('message'));
  await screen.findByText('16 non lues');
  expect(screen.queryByRole('button', { name: MESSAGE })).toBeNull();

  refuse();
  await screen.findByText('Pas maintenant.');
  await button(MESSAGE);
  await screen.findByText('16 non lues');
});

test.each([
  ['an unread notification that is deleted', false, true, '15 non lues'],
  ['one that the service keeps', false, false, '16 non lues'],
  ['one that was read before', true, true, '15 non lues'],
])('the count goes with %s, before the list has loaded again', async (_, isRead, isDone, count) => {
  const message = isDone ? undefined : 'Pas maintenant.';
  const asked = interrupt((request) => {
    if (request.startsWith('DELETE')) return Response.json({ success: isDone, message });
    const isLate = asked.some((each) => each.startsWith('DELETE'));
    return isLate && request.startsWith('GET /api/notifications') ? NEVER : undefined;
  });
  await open();
  const card = await button(/^Nouveau like, non lue — Vos revues plaisent/);
  if (isRead) {
    fireEvent(card, 'longPress');
    await press('Marquer comme lu');
    await screen.findByText('15 non lues');
  }
  const [row] = screen.UNSAFE_getAllByType(SwipeRow)[4]!.findAllByType(View);
  drag(row!, [[200, 0]], [[100, 0]]);
  await press('Supprimer la notification : Vos revues plaisent');
  await screen.findByText('Cette action est irréversible.');
  fireEvent.press(screen.getAllByRole('button', { name: 'Supprimer' }).at(-1)!);
  await screen.findByText(message ?? 'Notification supprimée.');
  await act(async () => undefined);
  screen.getByText(count);
});

test('a filter lists what has been loaded, also where the service counts more; older ones follow', async () => {
  let isPaused = true;
  const asked = interrupt((request) => {
    if (request.includes('by-type'))
      return Response.json({ success: true, by_type: { borrow: 3, social: 0 } });
    if (!request.includes('notifications?page')) return undefined;
    if (isPaused) return Response.json({ success: false, message: 'Service en pause.' });
    const created_at = new Date().toISOString();
    const data = [
      { id: 2, type: 'review_comment', title: 'Commentaire', is_read: true, created_at },
      { id: 1, type: 'event', title: 'Rencontre', is_read: true, sender_name: 'Soa' },
    ];
    return Response.json({ success: true, data, pagination: { hasMore: true } });
  });
  await open();
  await screen.findByText('Service en pause.');
  expect(screen.queryByText('Aucune notification')).toBeNull();
  isPaused = false;
  await press('Réessayer');
  await screen.findByText('Rencontre');
  reads("Récap du jour | 1 critique d'ami | Aujourd'hui | 1 | Commentaire de revue");
  reads('Plus ancien | 1 | Événement | Rencontre | Soa');
  isPaused = true;
  fireEvent(screen.getByText('Plus ancien'), 'endReached');
  await screen.findByText('⚠ Service en pause.');
  expect(asked).toContain('GET /api/notifications?page=2&limit=25');
  screen.getByText('Rencontre');
  isPaused = false;
  await press('Réessayer le chargement');
  await waitFor(() => expect(screen.queryByText('⚠ Service en pause.')).toBeNull());
  await press('Filtrer : Social');
  await screen.findByText('Rencontre');
  await press('Filtrer : Non lues');
  await screen.findByText('Aucune notification "Non lues" pour le moment.');
  await press('Filtrer : Emprunts');
  await screen.findByText('Aucune notification "Emprunts" pour le moment.');
  expect(await button('Filtrer : Emprunts')).toHaveTextContent('Emprunts3');
});
