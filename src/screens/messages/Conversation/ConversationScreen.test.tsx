import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { flushOfflineQueue } from '../../../session/offlineQueue';
import { enqueue, readQueue } from '../../../api/client/offlineStore';
import { queryClient } from '../../../api/client/queryClient';
import { messages } from '../../../api/messages';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ConversationScreen } from './ConversationScreen';

const TAHINA = 'a0000000-0000-4000-8000-000000000002';
const STRANGER = 'a0000000-0000-4000-8000-000000000011';

const open = (params: object = {}) =>
  openScreen('Conversation', ConversationScreen, {
    params: { userUuid: TAHINA, userName: 'Tahina', ...params },
  });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const field = () => screen.findByLabelText(/^Message à Tahina/);
const write = async (text: string) => {
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
  fireEvent.changeText(await field(), text);
  await press('Envoyer le message à Tahina');
};

afterEach(() => jest.restoreAllMocks());

test('a text that did not leave stays in the conversation, and goes out at the second try', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request.startsWith('POST /api/messages')
      ? Response.json({ success: false, message: 'Trop de messages.' })
      : undefined,
  );
  await open();
  await write('  À demain  ');
  await screen.findByText('Trop de messages.');
  await screen.findByRole('button', { name: /^Vous : À demain — .*, Échec d'envoi$/ });
  isCut = false;
  await press('Renvoyer le message : À demain');
  await screen.findByRole('button', { name: /^Vous : À demain — .*, Envoyé$/ });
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
  act(() => void menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Réagir')?.onPress?.());
  const before = screen.queryAllByLabelText('👍 1 réaction').length;
  await press('Réagir avec 👍');
  expect(screen.getAllByLabelText('👍 1 réaction')).toHaveLength(before + 1);
  await screen.findByText('Pas maintenant.');
  expect(screen.queryAllByLabelText('👍 1 réaction')).toHaveLength(before);
});

test('a text whose answer was lost is not sent again', async () => {
  const asked = interrupt((request, answer) =>
    request.startsWith('POST /api/messages') ? loseAnswer(answer) : undefined,
  );
  await open();
  await write('Une seule fois');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  await act(() => flushOfflineQueue());
  await act(() => flushOfflineQueue());
  expect(asked.filter((request) => request.startsWith('POST /api/messages'))).toHaveLength(1);
});

test('a text on a slow network shows too when the page is left and opened again', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  interrupt((request, answer) =>
    request.startsWith('POST /api/messages') ? gate.then(answer) : undefined,
  );
  await open();
  await write('Tout de suite');
  await waitFor(async () => expect(await readQueue()).toHaveLength(1));
  screen.unmount();
  await open();
  await screen.findByRole('button', { name: /^Vous : Tout de suite — .*, Envoi…$/ });
  pass();
  await screen.findByRole('button', { name: /^Vous : Tout de suite — .*, Envoyé$/ });
});

test('who deletes a text whose answer was lost reads that it may have arrived', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  let isCut = false;
  interrupt((request, answer) => {
    if (isCut) return Promise.reject(new TypeError('Network request failed'));
    if (!request.startsWith('POST /api/messages')) return undefined;
    isCut = true;
    return loseAnswer(answer);
  });
  await open();
  await write('Trop vite');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  fireEvent(await screen.findByRole('button', { name: /^Vous : Trop vite/ }), 'longPress');
  await act(async () =>
    menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Supprimer')?.onPress?.(),
  );
  await waitFor(() => expect(screen.queryByText('Trop vite')).toBeNull());
  await screen.findByText(/^Ce message est peut-être déjà arrivé/);
});

test('what was written without a connection shows when the page opens again, and all of it leaves', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request.startsWith('POST /api/messages')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  for (const count of [1, 2]) {
    await write('Allô ?');
    await waitFor(() => expect(screen.getAllByText('Allô ?')).toHaveLength(count));
  }
  await waitFor(async () => expect(await readQueue()).toHaveLength(2));
  screen.unmount();
  await open();
  await waitFor(() => expect(screen.getAllByLabelText(/Allô .*Envoi…$/)).toHaveLength(2));
  isCut = false;
  await act(() => flushOfflineQueue());
  const { data = [] } = await messages.list(TAHINA, 1, 30);
  expect(data.filter(({ content }) => content === 'Allô ?')).toHaveLength(2);
});

test('an answer to a text that waits for a connection does not name it: the service does not have it', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  interrupt((request) =>
    request.startsWith('POST /api/messages')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  await write('Allô ?');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  fireEvent(await screen.findByRole('button', { name: /^Vous : Allô/ }), 'longPress');
  act(() => void menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Répondre')?.onPress?.());
  await screen.findByLabelText('Message à Tahina. Réponse à Vous');
  await write('Toujours là ?');
  await waitFor(async () => expect(await readQueue()).toHaveLength(2));
  const bodies = (await readQueue()).map(({ options }) => JSON.parse(options.body!));
  expect(bodies).toEqual([{ content: 'Allô ?' }, { content: 'Toujours là ?' }]);
});

test('a kept text that the service refuses can be sent by hand, also after a restart', async () => {
  const replies = [
    () => Promise.reject(new TypeError('Network request failed')),
    () => Response.json({ success: false, message: 'Trop de messages.' }),
  ];
  interrupt((request) =>
    request.startsWith('POST /api/messages') ? replies.shift()?.() : undefined,
  );
  await open();
  await write('Plus tard');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  await act(() => flushOfflineQueue());
  await screen.findByRole('button', { name: 'Renvoyer le message : Plus tard' });
  screen.unmount();
  await open();
  await press('Renvoyer le message : Plus tard');
  await screen.findByRole('button', { name: /^Vous : Plus tard — .*, Envoyé$/ });
  await waitFor(async () => expect(await readQueue()).toEqual([]));
});

test('a text that was sent by hand does not leave again, though the page has closed meanwhile', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  let tries = 0;
  interrupt((request, answer) => {
    if (!request.startsWith('POST /api/messages')) return undefined;
    tries += 1;
    return tries === 1 ? Response.json({ success: false, message: 'Non.' }) : gate.then(answer);
  });
  await open();
  await write('Une fois');
  await press('Renvoyer le message : Une fois');
  await waitFor(() => expect(tries).toBe(2));
  screen.unmount();
  pass();
  await waitFor(async () => expect(await readQueue()).toEqual([]));
});

test('a refused text whose second try arrived, without an answer, does not stay beside it', async () => {
  let isCut = false;
  let tries = 0;
  interrupt((request, answer) => {
    if (isCut && request.includes('page=1')) return Promise.reject(new TypeError('offline'));
    if (!request.startsWith('POST /api/messages')) return undefined;
    tries += 1;
    return tries === 1 ? Response.json({ success: false, message: 'Non.' }) : loseAnswer(answer);
  });
  await open();
  await write('Deux fois');
  await screen.findByText('Non.');
  isCut = true;
  await press('Renvoyer le message : Deux fois');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  isCut = false;
  screen.unmount();
  await open();
  await screen.findByRole('button', { name: /^Vous : Deux fois — .*, Envoyé$/ });
  await waitFor(async () => expect(await readQueue()).toEqual([]));
  expect(screen.getAllByText('Deux fois')).toHaveLength(1);
});

test('a refused text that is there at the second try is not called failed once its answer is lost', async () => {
  let lose = () => {};
  const gate = new Promise<void>((resolve) => (lose = resolve));
  let tries = 0;
  let isCut = false;
  interrupt((request, answer) => {
    if (isCut && request.includes('page=1')) return Promise.reject(new TypeError('offline'));
    if (!request.startsWith('POST /api/messages')) return undefined;
    tries += 1;
    return tries === 1
      ? Response.json({ success: false, message: 'Non.' })
      : loseAnswer(() => answer().then((said) => gate.then(() => said)));
  });
  await open();
  await write('Encore moi');
  await press('Renvoyer le message : Encore moi');
  await waitFor(() => expect(tries).toBe(2));
  // Back on the network, the conversation loads again.
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  const arrived = { name: /^Vous : Encore moi — .*, Envoyé$/ };
  await screen.findByRole('button', arrived);
  isCut = true;
  await act(async () => lose());
  await waitFor(async () => expect(await readQueue()).toEqual([]));
  screen.getByRole('button', arrived);
});

test('a refusal closes the conversation, and says why', async () => {
  const message = 'Ce membre ne reçoit plus de messages.';
  interrupt((request) => {
    if (request.startsWith('POST /api/messages'))
      return Response.json({ success: false, code: 'MESSAGES_RESTRICTED', message });
    return request.startsWith('POST /api/friends') ? Response.json({ success: true }) : undefined;
  });
  await open();
  await write('Bonjour');
  await screen.findByLabelText(`Messagerie restreinte. ${message}`);
  expect(screen.queryByLabelText(/^Message à/)).toBeNull();
  await press('Demander Tahina en ami');
  await screen.findByText(/^Demande d'ami envoyée à Tahina\./);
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
  if (isOpen) await waitFor(async () => expect(await field()).toHaveProp('editable', true));
  else await screen.findByLabelText(/^Messagerie restreinte/);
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
  act(() => answerNow!());
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
});

test('strangers are offered to become friends, and write once they are', async () => {
  await open({ userUuid: STRANGER, userName: 'Soa' });
  await screen.findByText(/^Vous devez être ami avec .* pour envoyer des messages\.$/);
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
  fireEvent.changeText(await field(), 'Bonjour !');
  lead('« Candide » est libre ?');
  expect(await field()).toHaveProp('value', 'Bonjour !');
});

test('an unsent letter gives way to one about another book, and stays for its own', async () => {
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
  act(() => void menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Répondre')?.onPress?.());
  fireEvent.changeText(await field(), 'Oui');
  screen.unmount();
  await open();
  const answer = await screen.findByLabelText(/^Message à Tahina. Réponse à Tahina/);
  expect(answer).toHaveProp('value', 'Oui');
  await write('Oui !');
});

test('a half-written text is there when the conversation opens again, until it is sent', async () => {
  await open();
  await waitFor(async () => expect(await field()).toHaveProp('editable', true));
  fireEvent.changeText(await field(), 'Je viens');
  screen.unmount();
  await open({ context: 'book' });
  expect(await field()).toHaveProp('value', 'Je viens');
  await write('Je viens demain');
  screen.unmount();
  await open();
  expect(await field()).toHaveProp('value', '');
});

test('a conversation that cannot be read offers another try, and then shows', async () => {
  let isCut = true;
  interrupt((request) =>
    isCut && request.includes('page=1')
      ? Response.json({ success: false, message: 'Service en pause.' })
      : undefined,
  );
  await open();
  await screen.findByText('Service en pause.');
  isCut = false;
  await press('Réessayer le chargement des messages');
  await screen.findByText('Tu passes samedi ?');
});

test('beneath another page, nothing counts as read before the member comes back', async () => {
  const navigation = await open();
  await screen.findByText('Tu passes samedi ?');
  act(() => navigation.navigate('BookDetail', { bookUuid: 'b' }));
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

test('a text that was sent is there when the conversation opens again without a network', async () => {
  await open();
  await screen.findByText('Tu passes samedi ?');
  await write('Oui, vers dix heures');
  await screen.findByRole('button', { name: /^Vous : Oui, vers dix heures — .*, Envoyé$/ });
  screen.unmount();
  interrupt((request) =>
    request.includes('page=1')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  await screen.findByText('Tu passes samedi ?');
  screen.getByText('Oui, vers dix heures');
});

test('a refused text that is on its way again cannot be deleted, nor sent twice', async () => {
  const menu = jest.spyOn(Alert, 'alert').mockImplementation();
  const gates: (() => void)[] = [];
  let isRefused = true;
  interrupt((request, answer) => {
    if (!request.startsWith('POST /api/messages')) return undefined;
    if (isRefused) return Response.json({ success: false, message: 'Non.' });
    return new Promise<void>((resolve) => gates.push(resolve)).then(answer);
  });
  await open();
  await write('Un');
  await screen.findByText('Non.');
  isRefused = false;
  await write('Deux');
  await waitFor(() => expect(gates).toHaveLength(1));
  await press('Renvoyer le message : Un');
  await waitFor(() => expect(gates).toHaveLength(2));
  // A change in the queue draws all waiting messages again.
  await act(async () => void (await enqueue('/api/messages/other', { body: '{}' })));
  expect(screen.queryByRole('button', { name: 'Renvoyer le message : Un' })).toBeNull();
  fireEvent(await screen.findByRole('button', { name: /^Vous : Un — / }), 'longPress');
  await act(async () =>
    menu.mock.lastCall?.[2]?.find(({ text }) => text === 'Supprimer')?.onPress?.(),
  );
  await screen.findByText('Ce message vient de partir.');
  await act(async () => gates[1]!());
  await screen.findByRole('button', { name: /^Vous : Un — .*, Envoyé$/ });
  expect(screen.getByRole('button', { name: 'Envoi en cours…' })).toBeDisabled();
  await act(async () => gates[0]!());
  await screen.findByRole('button', { name: /^Vous : Deux — .*, Envoyé$/ });
});
