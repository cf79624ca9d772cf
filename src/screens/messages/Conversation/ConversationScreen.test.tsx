import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { Image } from 'expo-image';
import { Alert, FlatList } from 'react-native';

import { queryClient } from '../../../api/client/queryClient';
import { messages } from '../../../api/messages';
import { SocketProvider } from '../../../session/SocketProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { fakeService } from '../../../testing/fakeChannel';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ConversationScreen } from './ConversationScreen';
import { TAHINA, field, open, press, type, write } from './testHelpers';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));
const mockEmit = jest.fn();
jest.mock('socket.io-client', () => {
  const { io } = jest.requireActual('../../../testing/fakeChannel');
  return { io: () => ({ ...io(), connected: true, emit: mockEmit }) };
});

const STRANGER = 'a0000000-0000-4000-8000-000000000011';
const LiveConversation = () => (
  <SocketProvider>
    <ConversationScreen />
  </SocketProvider>
);

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('whoever writes shows while they do, in their own conversation; so does what they send', async () => {
  const params = { userUuid: TAHINA, userName: 'Tahina' };
  const navigation = await openScreen('Conversation', LiveConversation, {
    params,
    from: 'Messages',
  });
  await screen.findByText('Tu passes samedi ?');
  const tell = (event: string, fromUserUuid: string, more = {}) =>
    act(() => fakeService.send(event, { fromUserUuid, toUserUuid: 'me', ...more }));
  const isWriting = () => screen.queryByText('Tahina écrit…') !== null;
  await waitFor(() => {
    tell('chat:typing', TAHINA);
    expect(isWriting()).toBe(true);
  });
  jest.useFakeTimers();
  tell('chat:typing', TAHINA);
  act(() => jest.advanceTimersByTime(2500));
  tell('chat:stop_typing', STRANGER);
  expect(isWriting()).toBe(true);
  act(() => jest.advanceTimersByTime(500));
  expect(isWriting()).toBe(false);
  tell('chat:typing', STRANGER);
  expect(isWriting()).toBe(false);
  tell('chat:typing', TAHINA);
  tell('chat:stop_typing', TAHINA);
  expect(isWriting()).toBe(false);

  tell('chat:typing', TAHINA);
  const created_at = new Date().toISOString();
  const message = { uuid: 'm', content: 'Alors ?', sender_uuid: TAHINA, created_at };
  tell('chat:message', STRANGER, { message: { ...message, uuid: 'n', content: 'Coucou' } });
  expect(isWriting()).toBe(true);
  const toNewest = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  tell('chat:message', TAHINA, { message });
  expect(isWriting()).toBe(false);
  act(() => jest.advanceTimersByTime(50));
  expect(toNewest).toHaveBeenCalledTimes(1);
  screen.getByLabelText(/^Tahina : Alors \? — \d\d:\d\d$/);
  expect(screen.queryByText('Coucou')).toBeNull();
  const quoted = { reply_to_uuid: 'old', reply_to_author_name: 'Tahina', reply_to_content: 'Ah ?' };
  tell('chat:message', TAHINA, { ...message, ...quoted, uuid: 'm2', content: 'Dis-moi' });
  screen.getByLabelText(/^Tahina : Dis-moi, en réponse à Tahina — /);

  jest.useRealTimers();
  await press('Aller au message de Tahina : Ah ?');
  await screen.findByText(/^Message plus ancien\. Chargez les messages précédents/);
  await type('J');
  await type('');
  expect(mockEmit.mock.calls).toEqual([
    ['chat:typing', { toUserUuid: TAHINA }],
    ['chat:stop_typing', { toUserUuid: TAHINA }],
  ]);
  // The service hears on leaving that it was read.
  const asked = interrupt();
  await press('Retour à la liste des conversations');
  expect(navigation.getCurrentRoute()?.name).toBe('Messages');
  await waitFor(() => expect(asked.join()).toContain(`/api/messages/${TAHINA}?page=1`));
});

test('reactions arrive in the order of the presses, and after the text that they are for', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  const gates: (() => void)[] = [];
  const asked = interrupt((request, answer) =>
    /^(POST|DELETE) \/api\/messages/.test(request)
      ? new Promise<void>((resolve) => gates.push(resolve)).then(answer)
      : undefined,
  );
  const pass = async (count: number) => {
    await waitFor(() => expect(gates).toHaveLength(count));
    await act(async () => gates.at(-1)!());
  };
  await open();
  await write('Bravo');
  fireEvent(await screen.findByRole('button', { name: /^Vous : Bravo/ }), 'longPress');
  act(() => void menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Réagir')?.onPress?.());
  await press('Réagir avec 👍');
  fireEvent.press((await screen.findAllByLabelText('👍 1 réaction'))[0]!);
  await pass(1);
  await pass(2);
  await pass(3);
  const { data = [] } = await messages.list(TAHINA, 1, 30);
  const key = data.at(-1)!.uuid;
  expect(asked.filter((request) => /^(POST|DELETE) .*messages/.test(request))).toEqual([
    `POST /api/messages/${TAHINA}`,
    `POST /api/messages/${key}/react`,
    `DELETE /api/messages/${key}/react`,
  ]);
});

test('a reaction that was not taken does not stay', async () => {
  await open();
  await write('Bravo');
  const sent = /^Vous : Bravo — .*, Envoyé$/;
  await screen.findByRole('button', { name: sent });
  interrupt((request) =>
    request.endsWith('/react')
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  fireEvent(screen.getByRole('button', { name: sent }), 'longPress');
  const [title, text, choices] = menu.mock.lastCall!;
  expect([title, text, ...choices!.map((each) => each.text)]).toEqual([
    'Action sur le message',
    '" Bravo "',
    'Répondre',
    'Réagir',
    'Copier le texte',
    'Annuler',
  ]);
  act(() => void choices?.[1]?.onPress?.());
  act(() => void choices?.[2]?.onPress?.());
  await screen.findByText('Texte copié dans le presse-papier.');
  expect(setStringAsync).toHaveBeenCalledWith('Bravo');
  fireEvent(screen.getByRole('button', { name: /^Tahina : J'ai aussi/ }), 'longPress');
  expect(menu.mock.lastCall?.[1]).toBe(
    `" J'ai aussi retrouvé les poèmes de Rabearivelo dont je te … "`,
  );
  const before = screen.queryAllByLabelText('👍 1 réaction').length;
  await press('Réagir avec 👍');
  expect(screen.getAllByLabelText('👍 1 réaction')).toHaveLength(before + 1);
  await screen.findByText('Pas maintenant.');
  expect(screen.queryAllByLabelText('👍 1 réaction')).toHaveLength(before);
});

test('a refusal closes the conversation, and says why', async () => {
  const message = 'Ce membre ne reçoit plus de messages.';
  let success = false;
  interrupt((request) => {
    if (request.startsWith('POST /api/messages'))
      return Response.json({ success: false, code: 'MESSAGES_RESTRICTED', message });
    return request.startsWith('POST /api/friends') ? Response.json({ success }) : undefined;
  });
  const navigation = await open();
  await write('Bonjour');
  await screen.findByLabelText(`Messagerie restreinte. ${message}`);
  expect(screen.queryByLabelText(/^Message à/)).toBeNull();
  await press('Demander Tahina en ami');
  await screen.findByText("Impossible d'envoyer la demande.");
  success = true;
  await press('Demander Tahina en ami');
  await screen.findByText(/^Demande d'ami envoyée à Tahina\./);
  expect(screen.getByRole('button', { name: 'Demande envoyée à Tahina' })).toBeDisabled();
  await press('Voir le profil de Tahina');
  expect(navigation.getCurrentRoute()?.params).toEqual({ userUuid: TAHINA });
});

test.each([
  [404, { success: false }, true],
  [500, { success: false }, true],
  [200, { success: true, data: { otherName: 'Tahina' } }, true],
  [403, { success: false }, false],
])('when the question whether one may write gets a %i with %j', async (status, body, isOpen) => {
  interrupt((request) =>
    request.startsWith('GET /api/messages/status') ? Response.json(body, { status }) : undefined,
  );
  await open();
  if (isOpen) {
    await waitFor(async () => expect(await field()).toHaveProp('editable', true));
    expect(await field()).toHaveProp('placeholder', 'Écrire un message…');
    expect(await field()).toHaveStyle({ opacity: 1 });
  } else await screen.findByLabelText(/^Messagerie restreinte/);
});

test('who is no longer a friend is told so, although they could write at the last visit', async () => {
  await open();
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
  screen.unmount();
  queryClient.clear();
  const refused = { success: true, data: { canMessage: false, otherName: 'Tahina' } };
  interrupt((request) =>
    request.startsWith('GET /api/messages/status')
      ? new Promise((resolve) => setTimeout(resolve, 300, Response.json(refused)))
      : undefined,
  );
  await open();
  await screen.findByText('Vous devez être ami avec Tahina pour envoyer des messages.');
});

test('who has become a friend since the last visit is not told to be none', async () => {
  const data = { canMessage: false, otherName: 'Tahina' };
  let answerNow: (() => void) | undefined;
  const asked = interrupt((request, answer) => {
    if (!request.startsWith('GET /api/messages/status')) return undefined;
    if (asked.filter((each) => each === request).length === 1)
      return Response.json({ success: true, data });
    return new Promise<void>((resolve) => (answerNow = resolve)).then(answer);
  });
  const params = { userUuid: TAHINA, userName: 'Tahina' };
  const navigation = await openScreen('Conversation', ConversationScreen, {
    params,
    from: 'Messages',
  });
  await screen.findByLabelText(/^Messagerie restreinte/);
  act(() => navigation.goBack());
  act(() => navigation.navigate('Conversation', params));
  await waitFor(() => expect(answerNow).toBeDefined());
  expect(screen.queryByLabelText(/^Messagerie restreinte/)).toBeNull();
  expect(await field()).toHaveProp('placeholder', 'Chargement…');
  expect(await field()).toHaveProp('editable', false);
  expect(screen.getByLabelText('Joindre une image')).toBeDisabled();
  act(() => answerNow!());
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
});

test('strangers are offered to become friends, and write once they are', async () => {
  await open({ userUuid: STRANGER, userName: 'Soa' });
  await screen.findByText(/^Vous devez être ami avec .* pour envoyer des messages\.$/);
  await waitFor(() => expect(screen.UNSAFE_queryAllByType(Image)).toHaveLength(1));
  // She has asked already.
  await press('Demander Soa en ami');
  await screen.findByText(/^Demande d'ami envoyée à Soa\./);
  screen.unmount();
  await open({ userUuid: STRANGER, userName: 'Soa' });
  await screen.findByLabelText(/^Message à Soa/);
});

test.each([
  [{ context: 'book' }, 'Bonjour Tahina, je vous contacte au sujet de ce livre.'],
  [{ context: 'book', prefillMessage: 'Et samedi ?' }, 'Et samedi ?'],
  [{ context: 'book', userName: '' }, ''],
  [{}, ''],
])('opened with %j, the field holds "%s"', async (params, text) => {
  await open(params);
  expect(await field()).toHaveProp('value', text);
});

test('a book leads back to the open conversation with a text, but never over what is being written', async () => {
  const navigation = await open();
  const lead = (prefillMessage: string) =>
    act(() =>
      navigation.navigate('Conversation', { userUuid: TAHINA, userName: 'Tahina', prefillMessage }),
    );
  await field();
  lead('« Candide » est libre ?');
  expect(await field()).toHaveProp('value', '« Candide » est libre ?');
  lead('« Nana » est libre ?');
  expect(await field()).toHaveProp('value', '« Nana » est libre ?');
  await type('Bonjour !');
  lead('« Candide » est libre ?');
  expect(await field()).toHaveProp('value', 'Bonjour !');
});

test('a drafted letter gives way to one about another book, and stays for its own', async () => {
  const letter = (title: string) => `Bonjour Tahina, au sujet du livre « ${title} ». `;
  const reopen = async (params = {}) => {
    screen.unmount();
    await open(params);
    await waitFor(async () => expect(await field()).toHaveProp('editable', true));
    return (await field()).props.value;
  };
  await open({ prefillMessage: letter('Nana') });
  await reopen({ prefillMessage: letter('Nana') });
  fireEvent.changeText(await field(), `${letter('Nana')}Samedi ?`);
  expect(await reopen()).toBe(`${letter('Nana')}Samedi ?`);
  expect(await reopen({ prefillMessage: letter('Nana') })).toBe(`${letter('Nana')}Samedi ?`);
  expect(await reopen({ prefillMessage: letter('Candide') })).toBe(letter('Candide'));
  await write('Merci');
});

test('an answer that was begun still names its message when the page opens again', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  await open();
  fireEvent(await screen.findByRole('button', { name: /Tu passes samedi/ }), 'longPress');
  const answerIt = () =>
    act(() => void menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Répondre')?.onPress?.());
  answerIt();
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  await press('Aller au message cité de Tahina Rakotomavo');
  expect(scroll).toHaveBeenCalledTimes(1);
  await press('Annuler la réponse');
  screen.getByLabelText('Message à Tahina');
  answerIt();
  await type('Oui');
  screen.unmount();
  await open();
  const answer = await screen.findByLabelText(/^Message à Tahina. Réponse à Tahina/);
  expect(answer).toHaveProp('value', 'Oui');
  interrupt();
  await write('Oui !');
  const sent = { content: 'Oui !', replyToUuid: expect.stringMatching(/^d0/) };
  await waitFor(() => expect(bodiesOf('POST')).toContainEqual(sent));
  await screen.findByRole('button', { name: /^Vous : Oui !, en réponse à Tahina / });
  screen.getByLabelText('Message à Tahina');
});

test('a half-written text is there when the conversation opens again, until it is sent', async () => {
  await open();
  await type('Je viens');
  screen.unmount();
  await open({ context: 'book' });
  expect(await field()).toHaveProp('value', 'Je viens');
  await write('Je viens demain');
  screen.unmount();
  await open();
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
  expect(await field()).toHaveProp('value', '');
  expect(screen.getByRole('button', { name: 'Envoyer le message à Tahina' })).toBeDisabled();
});

test('a conversation that cannot be read offers another try, and then shows', async () => {
  let isCut = true;
  const asked = interrupt((request) =>
    isCut && request.includes('page=1')
      ? Response.json({ success: false, message: 'Service en pause.' })
      : undefined,
  );
  await open();
  await screen.findByText('Service en pause.');
  isCut = false;
  await press('Réessayer le chargement des messages');
  await screen.findByText('Tu passes samedi ?');
  for (const name of [
    /^Vous : Merci beaucoup\. — \d\d:\d\d, Lu$/,
    /^Vous : Bonjour Tahina, .*, à propos de "Candide" — \d\d:\d\d, Lu$/,
    /^Tahina : Oui ! .*, en réponse à Vous — \d\d:\d\d$/,
    '😂 2 réactions',
  ])
    screen.getByRole('button', { name });
  const quote = screen.getByLabelText(/^Aller au message de Vous : Bonjour/);
  reads('Vous | Bonjour Tahina, « Candide » est toujours chez toi ?', quote);
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  fireEvent.press(quote);
  expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 4 });
  const toTop = { name: 'Revenir aux messages les plus anciens' };
  const scrollTo = (y: number) =>
    fireEvent.scroll(screen.getByText('Tu passes samedi ?'), {
      nativeEvent: {
        contentOffset: { y },
        contentSize: { height: 2000 },
        layoutMeasurement: { height: 500 },
      },
    });
  scrollTo(0);
  expect(screen.queryByRole('button', toTop)).toBeNull();
  scrollTo(200);
  fireEvent.press(screen.getByRole('button', toTop));
  expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 29 });
  await press('Image envoyée par Tahina. Tap pour agrandir.');
  await press("Fermer l'aperçu de l'image");

  // Older messages come page after page.
  asked.length = 0;
  const older = () => screen.getByRole('button', { name: 'Charger les messages précédents' });
  for (const page of [2, 3]) {
    await waitFor(() => expect(older()).toBeEnabled());
    fireEvent.press(older());
    await waitFor(() =>
      expect(asked.filter((request) => request.includes('page='))).toEqual([
        expect.stringContaining(`page=${page}&`),
      ]),
    );
    asked.length = 0;
  }
});

test('beneath another page, nothing counts as read before the member comes back', async () => {
  const navigation = await open();
  await screen.findByText('Tu passes samedi ?');
  await press('Avatar de Tahina — Voir le profil');
  const params = { userUuid: TAHINA };
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'UserProfile', params });
  // On leaving, what came over the channel is marked once.
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  const asked = interrupt();
  const loaded = () => asked.filter((request) => request.includes('page=1'));
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  expect(loaded()).toEqual([]);
  act(() => navigation.goBack());
  await waitFor(() => expect(loaded()).toHaveLength(1));
});
