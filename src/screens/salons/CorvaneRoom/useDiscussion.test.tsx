import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { AppState, FlatList } from 'react-native';

import type { ServerEvents } from '../../../api/realtime';
import { salons } from '../../../api/salons';
import { SocketProvider } from '../../../session/SocketProvider';
import { fakeService } from '../../../testing/fakeChannel';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { CorvaneRoomScreen } from './CorvaneRoomScreen';

const mockEmit = jest.fn();
jest.mock('socket.io-client', () => {
  const { io } = jest.requireActual('../../../testing/fakeChannel');
  return { io: () => ({ ...io(), connected: true, emit: mockEmit }) };
});

const MIORA = 'a0000000-0000-4000-8000-000000000001';
const SALON = '5a000000-0000-4000-8000-000000000002';
const LiveRoom = () => (
  <SocketProvider>
    <CorvaneRoomScreen />
  </SocketProvider>
);

const tell = (event: keyof ServerEvents, payload: object = {}) =>
  act(() => fakeService.send(event, { salonUuid: SALON, ...payload }));
const writes = (fromUserName: string, more = {}) =>
  tell('salon:typing', { fromUserUuid: fromUserName, fromUserName, ...more });
const messageOf = (uuid: string, content: string) => ({
  message: {
    uuid,
    content,
    author_uuid: 'x',
    author_name: 'Soa',
    created_at: new Date().toISOString(),
  },
});

/** Opens the room, and waits until it hears of others. */
const open = async () => {
  const params = { uuid: SALON };
  const navigation = await openScreen('CorvaneRoom', LiveRoom, { params, from: 'Corvane' });
  await waitFor(() => {
    writes('Soa');
    screen.getByText('Soa écrit…');
  });
  return navigation;
};

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('whoever writes is named while they do, the member and other salons aside', async () => {
  await open();
  const line = () => screen.queryByText(/écri(t|vent)…$/)?.props.children.join('');
  jest.useFakeTimers();
  writes('Soa');
  writes('Rivo');
  writes('Miora', { fromUserUuid: MIORA });
  writes('Lala', { salonUuid: 'other' });
  expect(line()).toBe('Soa, Rivo écrivent…');
  tell('salon:stop_typing', { fromUserName: 'Soa' });
  act(() => jest.advanceTimersByTime(2500));
  expect(line()).toBe('Rivo écrit…');
  act(() => jest.advanceTimersByTime(500));
  expect(line()).toBeUndefined();
});

test('what others write, correct, pin and delete shows at once; who is excluded leaves', async () => {
  const navigation = await open();
  reads('Poésie malgache | · | 3 | · | Privé');
  const said = (text: string) => screen.queryByLabelText(new RegExp(`^Soa : ${text} — `));
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
  const { message: first } = messageOf('m1', 'Coucuo');
  tell('salon:message', { message: { ...first, author_avatar: '/uploads/soa.jpg' } });
  const pictureOf = (name: string) =>
    screen
      .UNSAFE_getAllByType(Image)
      .find(({ props }) => props.source === `http://localhost/uploads/${name}.jpg`);
  expect(pictureOf('soa')).toBeDefined();
  tell('salon:message', { ...messageOf('m2', 'Ailleurs'), salonUuid: 'other' });
  expect(said('Ailleurs')).toBeNull();
  tell('message_edited', { messageUuid: 'm1', content: 'Coucou' });
  expect(said('Coucou')).toHaveTextContent(/Coucou \(modifié\)$/);

  const react = (userUuid: string, emoji: string | null, previousEmoji: string | null = null) =>
    tell('reaction_changed', { messageUuid: 'm1', userUuid, emoji, previousEmoji });
  react('a', '👍');
  react('b', '👍');
  react('b', '😂', '👍');
  react(MIORA, '😂');
  screen.getByLabelText('👍 — 1 réaction(s) — tap pour réagir');
  screen.getByLabelText('😂 — 1 réaction(s) — tap pour réagir');
  const answers = (reply_to_uuid: string, content: string, more = {}) => {
    const { message: answer } = messageOf(content, content);
    tell('salon:message', { message: { ...answer, reply_to_uuid, ...more } });
  };
  answers('m1', 'Bonsoir');
  reads('1 réponse — Voir le fil | 2 réactions');
  // Its question is older than the loaded messages.
  answers('m0', 'Moi aussi', { reply_author_name: 'Rivo', reply_content: 'Je viens.' });
  reads('Rivo | Je viens. | Moi aussi');
  react('a', null, '👍');
  expect(screen.queryByLabelText(/^👍/)).toBeNull();

  const { message } = messageOf('m3', '');
  const picture = { attachment_type: 'image', attachment_url: '/uploads/p.jpg' };
  tell('salon:message', { message: { ...message, ...picture } });
  screen.getByLabelText(/^Image envoyée par Soa à \d\d:\d\d$/);
  fireEvent.press(screen.getByLabelText("Agrandir l'image"));
  fireEvent.press(await screen.findByLabelText("Fermer l'aperçu"));
  tell('salon:message', { message: { ...message, ...picture, uuid: 'm4', is_deleted: 1 } });
  screen.getByLabelText('Message supprimé de Soa');
  expect(screen.getAllByLabelText("Agrandir l'image")).toHaveLength(1);
  fireEvent(pictureOf('p')!, 'error');
  screen.getByText('Image indisponible');
  tell('message_pinned', { messageUuid: 'm1', isPinned: true });
  fireEvent(said('Coucou')!, 'longPress');
  await screen.findByLabelText('Désépingler');
  reads(
    'Message | Coucou | 👍 | ❤️ | 😂 | 😮 | 😢 | Répondre | Désépingler | Modifier | Supprimer',
  );
  fireEvent.press(screen.getByLabelText('Annuler'));
  tell('message_deleted', { messageUuid: 'm1' });
  expect(said('Coucou')).toBeNull();
  fireEvent.press(screen.getByRole('tab', { name: 'Épinglés' }));
  await screen.findByText('Aucun message épinglé');
  const messageUuid = '5b000000-0000-4000-8000-000000000101';
  await salons.pin(SALON, messageUuid, true);
  tell('message_pinned', { messageUuid, isPinned: true });
  await screen.findByLabelText('Voir le message de Miora Rasolofonirina dans la discussion');

  tell('salon:force_leave');
  await screen.findByText('Vous avez été retiré du salon.');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Corvane'));
});

test('the service hears who is in the room, and who is writing', async () => {
  await open();
  mockEmit.mockClear();
  act(() => fakeService.connect());
  const field = await screen.findByLabelText('Saisir un message');
  fireEvent.changeText(field, 'B');
  fireEvent.changeText(field, '');
  expect(mockEmit.mock.calls).toEqual([
    ['salon:join', SALON],
    ['salon:typing', { salonUuid: SALON }],
    ['salon:stop_typing', { salonUuid: SALON }],
  ]);
});

test('a new message comes into view, unless the member is reading further up', async () => {
  await open();
  const text = await screen.findByText(/^Bienvenue dans/);
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  const toNewest = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  tell('salon:message', messageOf('m1', 'Coucou'));
  await waitFor(() => expect(toNewest).toHaveBeenCalledTimes(1));
  const nativeEvent = {
    contentOffset: { y: 900 },
    contentSize: { height: 3000 },
    layoutMeasurement: { height: 500 },
  };
  fireEvent.scroll(text, { nativeEvent });
  tell('salon:message', messageOf('m2', 'Vous venez ?'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(toNewest).toHaveBeenCalledTimes(1);
});

test('a question of a moderator, the votes of others and the end of it show at once', async () => {
  await open();
  fireEvent.press(screen.getByRole('tab', { name: 'Sondages' }));
  await screen.findByText('Aucun sondage');
  screen.getByText("Créez un sondage pour consulter l'opinion du salon.");
  // The list is loaded again after a vote, and the service does not have this poll.
  interrupt((request) => (request.endsWith('/polls') ? new Promise(() => {}) : undefined));
  const poll = { uuid: 'p', question: 'Où ?', options: ['Ici', 'Là-bas'], isMultiple: false };
  tell('poll_created', { poll: { ...poll, isClosed: false } });
  tell('poll_created', { poll: { ...poll, uuid: 'q' }, salonUuid: 'other' });
  await screen.findByText('Où ?');
  reads('Où ? | Choix unique | · | 0 vote | Ici | Là-bas');
  for (const userUuid of ['a', 'b', MIORA])
    tell('poll_voted', { pollUuid: 'p', optionIndex: 1, userUuid });
  tell('poll_closed', { pollUuid: 'p' });
  await screen.findByText('Fermé');
  reads('Où ? | Choix unique | · | 2 votes | · | Fermé | Ici | 0 · 0% | Là-bas | 2 · 100%');
});

test('what comes while the phone is in a pocket counts as read only once the member is back', async () => {
  const navigation = await open();
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  const asked = interrupt();
  const marks = () => asked.filter((request) => request.endsWith('/read'));
  const { currentState } = AppState;
  AppState.currentState = 'background';
  tell('salon:message', messageOf('m1', 'Coucou'));
  await screen.findByText('Coucou');
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(marks()).toEqual([]);
  AppState.currentState = currentState;
  act(() => navigation.goBack());
  await waitFor(() => expect(marks()).toHaveLength(1));
});

test('a message that its author deletes while the room opens does not stay', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  let isFirst = true;
  let left: object[] | undefined;
  interrupt(async (request, answer) => {
    if (left && request.includes('/messages?')) return Response.json({ success: true, data: left });
    const reply = await answer();
    if (!isFirst || !request.includes('/messages?')) return reply;
    isFirst = false;
    const { data, ...said } = (await reply.json()) as { data: object[] };
    await gate;
    return Response.json({ ...said, data: [...data, { ...data[0], uuid: 'm2', content: 'Oups' }] });
  });
  await open();
  await waitFor(() => expect(isFirst).toBe(false));
  tell('message_deleted', { messageUuid: 'm2' });
  await act(async () => pass());
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.queryByText('Chargement des messages…')).toBeNull();
  expect(screen.queryByText('Oups')).toBeNull();

  const loadAgain = (rows: object[]) => {
    left = rows;
    act(() => onlineManager.setOnline(false));
    act(() => onlineManager.setOnline(true));
  };
  loadAgain([{ ...messageOf('m2', '').message, is_deleted: 1 }]);
  await screen.findByText('[Message supprimé]');
  loadAgain([]);
  await waitFor(() => expect(screen.queryByText('[Message supprimé]')).toBeNull());
});
