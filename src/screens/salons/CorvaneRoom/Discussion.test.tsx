import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter, FlatList, StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { readQueue } from '../../../api/client/offlineStore';
import { salons } from '../../../api/salons';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { SMALL, open, openWithDialogs, refuse, salonUuid, write } from './testHelpers';

jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: async () => ({ assets: [{ uri: 'blob:photo' }] }),
}));

const messageUuid = (id: number) => `5b000000-0000-4000-8000-${String(id).padStart(12, '0')}`;

afterEach(() => jest.restoreAllMocks());

/** Whether it is drawn paler than the rest, as what waits or is closed. */
const isFaint = ({ props, parent }: ReactTestInstance): boolean =>
  (StyleSheet.flatten(props.style)?.opacity ?? 1) < 1 || (!!parent && isFaint(parent));

test('an archived salon takes reactions, but no messages', async () => {
  await open(5);
  await screen.findByText('Salon archivé');
  const field = screen.getByPlaceholderText('Ce salon est archivé — lecture seule');
  expect(field).toHaveProp('editable', false);
  expect(isFaint(field)).toBe(true);
  expect(screen.getByLabelText('Envoyer le message (indisponible, salon archivé)')).toBeDisabled();
  expect(screen.getByLabelText('Joindre une image')).toBeDisabled();
  const [message] = await screen.findAllByLabelText(/^(?!Vous).* — \d\d:\d\d$/);
  fireEvent(message!, 'longPress');
  fireEvent.press(await screen.findByLabelText('Réagir avec 😮'));
  await screen.findByLabelText('😮 — 1 réaction(s) — tap pour retirer');
  await waitFor(async () => {
    const { data } = await salons.messages(salonUuid(5), { limit: 60 });
    expect(JSON.stringify(data)).toContain('"emoji":"😮"');
  });
});

test('a message older than those that are loaded is given up only once they are there', async () => {
  let answer = () => {};
  const isRead = new Promise<void>((resolve) => (answer = resolve));
  interrupt((request, ask) => (request.includes('/messages?') ? isRead.then(ask) : undefined));
  await open(1, { initialMessageUuid: messageUuid(4) });
  await screen.findByText('Chargement des messages…');
  await new Promise((resolve) => setTimeout(resolve, 1500));
  const older = 'Message plus ancien ou supprimé.';
  expect(screen.queryByText(older)).toBeNull();
  answer();
  await screen.findByText(older);
});

test('a message that a notification names comes into view, out of its closed thread', async () => {
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  await open(1, { initialMessageUuid: messageUuid(58) });
  // Counted from the newest message, and with the answers of the opened thread.
  await waitFor(() => expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 15 }));
});

test('a contributor writes under the pseudonym', async () => {
  await open(4, {}, '034 00 000 04');
  reads('Njaka lit tout', await screen.findByLabelText(/^Vous : Bienvenue/));
});

test('a text shows at once, and stays when it is refused', async () => {
  await open();
  await screen.findAllByLabelText(/^Tahina Rakotomavo : /);
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
  refuse('POST', 'Trop de messages.');
  // On a busy machine, the two presses may be seconds apart.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now());
  await write('  Bonsoir  ');
  await write('Encore');
  expect(screen.getByLabelText('Saisir un message')).toHaveProp('value', 'Encore');
  await screen.findByText('Trop de messages.');
  const bonsoir = () => screen.getByLabelText(/^Vous : Bonsoir — /);
  expect(isFaint(bonsoir())).toBe(true);

  jest.restoreAllMocks();
  // Loading again would hide a text that stays faint.
  interrupt((request) => (request.includes('/messages?') ? cut() : undefined));
  fireEvent.press(screen.getByLabelText('Renvoyer le message : Bonsoir'));
  expect(screen.queryByLabelText(/^Renvoyer/)).toBeNull();
  const sent = { content: 'Bonsoir', reply_to_uuid: null };
  await waitFor(() => expect(bodiesOf('POST')).toContainEqual(sent));
  await waitFor(() => expect(isFaint(bonsoir())).toBe(false));
  expect(isFaint(screen.getByLabelText('Saisir un message'))).toBe(false);
});

const cut = () => Promise.reject(new TypeError('offline'));
const refusal = () => Response.json({ success: false, message: 'Trop long.' });
const hold = async (text: RegExp, action: string) => {
  fireEvent(await screen.findByLabelText(text), 'longPress');
  fireEvent.press(await screen.findByLabelText(action));
};

test.each([
  ['that waits is there again, and goes back into the field', 'Modifier', 'Demain ?', cut],
  ['that was refused is there again, and is deleted', 'Supprimer', '', refusal],
])('a text %s', async (_what, action, left, reply) => {
  const asked = interrupt((request) => (/^POST .*messages$/.test(request) ? reply() : undefined));
  await openWithDialogs();
  await write('Demain ?');
  await waitFor(async () => expect(await readQueue()).toHaveLength(1));
  screen.unmount();
  await openWithDialogs();
  await hold(/^Vous : Demain /, action);
  if (action === 'Supprimer') fireEvent.press(await screen.findByText('Supprimer'));
  await waitFor(() => expect(screen.queryByLabelText(/^Vous : Demain /)).toBeNull());
  expect(screen.getByLabelText('Saisir un message')).toHaveProp('value', left);
  expect(await readQueue()).toEqual([]);
  expect(asked.filter((request) => /^(PATCH|DELETE)/.test(request))).toEqual([]);
});

test('an answer goes out with its question, and stands in its thread; a begun correction waits', async () => {
  const asked = interrupt();
  const welcome = /^Vous : Bienvenue dans « Chez Miora » !/;
  await openWithDialogs();
  expect(await screen.findByLabelText('Envoyer le message')).toBeDisabled();
  reads('Miora Rasolofonirina', await screen.findByLabelText(welcome));
  // An open keyboard leaves room for the messages and the field only.
  const keyboard = (event: string, screenY: number) =>
    act(() => DeviceEventEmitter.emit(event, { endCoordinates: { height: 300, screenY } }));
  const above = () => [
    screen.queryByRole('tab', { name: 'Discussion' }),
    screen.queryByLabelText('Définir un livre en cours'),
  ];
  expect(above()).not.toContain(null);
  keyboard('keyboardWillShow', 340);
  expect(above()).toEqual([null, null]);
  keyboard('keyboardWillHide', 640);
  expect(above()).not.toContain(null);
  await hold(welcome, 'Répondre');
  await screen.findByLabelText('Réponse à Miora Rasolofonirina : Bienvenue dans « Chez Miora » !');
  fireEvent.press(screen.getByLabelText('Annuler la réponse'));
  screen.getByLabelText('Saisir un message');
  await hold(welcome, 'Répondre');
  fireEvent.changeText(
    await screen.findByLabelText('Répondre à Miora Rasolofonirina'),
    ' Bonsoir à tous ',
  );
  fireEvent.press(screen.getByLabelText('Envoyer le message'));
  const thread = (act: string) => screen.findByLabelText(`${act} le fil de 1 réponse(s)`);
  const answer = () => screen.queryByLabelText(/^Vous : Bonsoir à tous — /);
  expect(await thread('Voir')).toHaveTextContent('1 réponse — Voir le fil');
  expect(answer()).toBeNull();
  expect(screen.queryByText('Tri :')).toBeNull();
  fireEvent.press(await thread('Voir'));
  await thread('Masquer');
  screen.getByText('Tri :');
  expect(answer()).not.toBeNull();
  screen.getByLabelText('Saisir un message');
  const sent = { content: 'Bonsoir à tous', reply_to_uuid: messageUuid(101) };
  await waitFor(() => expect(bodiesOf('POST')).toContainEqual(sent));

  await hold(welcome, 'Épingler');
  await screen.findByText('Message épinglé.');
  await hold(welcome, 'Désépingler');
  await screen.findByText('Message désépinglé.');
  const field = () => screen.findByPlaceholderText('Modifier le message...');
  await hold(welcome, 'Modifier');
  await field();
  // The field takes the text's place.
  expect(screen.queryByText(/^Bienvenue dans/)).toBeNull();
  fireEvent.press(screen.getByLabelText('Enregistrer la modification'));
  await screen.findByText(/^Bienvenue dans/);
  expect(asked.filter((request) => /^PATCH .*messages\/[^/]+$/.test(request))).toEqual([]);
  await hold(welcome, 'Modifier');
  fireEvent.changeText(await field(), ' ');
  fireEvent.press(screen.getByLabelText('Enregistrer la modification'));
  await screen.findByText('Le message ne peut pas être vide.');
  fireEvent.press(screen.getByLabelText('Annuler la modification'));
  await screen.findByText(/^Bienvenue dans/);
  await hold(welcome, 'Modifier');
  expect((await field()).props.value).toMatch(/^Bienvenue dans/);
  fireEvent.changeText(await field(), 'Bienvenue !');
  screen.unmount();
  await openWithDialogs();
  await hold(welcome, 'Modifier');
  expect(await field()).toHaveProp('value', 'Bienvenue !');
  fireEvent.press(screen.getByLabelText('Enregistrer la modification'));
  expect(await screen.findByLabelText(/^Vous : Bienvenue ! — /)).toHaveTextContent(/\(modifié\)$/);
});

test('a picture shows once it has been sent', async () => {
  interrupt((request) =>
    request === 'GET blob:small' ? new Response(new Uint8Array([0xff, 0xd8, 0xff])) : undefined,
  );
  await openWithDialogs();
  fireEvent.press(await screen.findByLabelText('Joindre une image'));
  await screen.findByLabelText(/^Image envoyée par vous à /);
});

test('a text on its way is deleted once the service has it', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  interrupt((request, answer) =>
    /^POST .*messages$/.test(request) ? gate.then(answer) : undefined,
  );
  await openWithDialogs();
  await write('Oups');
  await hold(/^Vous : Oups /, 'Supprimer');
  fireEvent.press(await screen.findByText('Supprimer'));
  pass();
  await waitFor(() => expect(screen.queryByLabelText(/^Vous : Oups /)).toBeNull());
  const { data = [] } = await salons.messages(SMALL, { limit: 10 });
  expect(data.some(({ content }) => content === 'Oups')).toBe(false);
});

test('a correction that begins while the text is on its way stays when the room loads again', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  interrupt((request, answer) =>
    /^POST .*messages$/.test(request) ? gate.then(answer) : undefined,
  );
  await openWithDialogs();
  await write('Demian ?');
  await hold(/^Vous : Demian /, 'Modifier');
  fireEvent.changeText(await screen.findByPlaceholderText('Modifier le message...'), 'Demain ?');
  await act(async () => pass());
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  const field = () => screen.getByPlaceholderText('Modifier le message...');
  expect(field()).toHaveProp('value', 'Demain ?');

  // A refused one stays too.
  jest.restoreAllMocks();
  refuse('PATCH');
  fireEvent.press(screen.getByLabelText('Enregistrer la modification'));
  await screen.findByText('Pas maintenant.');
  expect(field()).toHaveProp('value', 'Demain ?');
  jest.restoreAllMocks();
  fireEvent.press(screen.getByLabelText('Enregistrer la modification'));
  await screen.findByLabelText(/^Vous : Demain /);
});

test('a correction that begins while the text is on its way goes into the field when it does not arrive', async () => {
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  interrupt((request) => (/^POST .*messages$/.test(request) ? gate.then(refusal) : undefined));
  await openWithDialogs();
  await write('Demian ?');
  await hold(/^Vous : Demian /, 'Modifier');
  fireEvent.changeText(await screen.findByPlaceholderText('Modifier le message...'), 'Demain ?');
  await act(async () => pass());
  await screen.findByText('Trop long.');
  fireEvent.press(screen.getByLabelText('Enregistrer la modification'));
  await waitFor(() =>
    expect(screen.getByLabelText('Saisir un message')).toHaveProp('value', 'Demain ?'),
  );
  expect(screen.queryByLabelText(/^Vous : Demian /)).toBeNull();
});

test('a text that is deleted before its lost answer was due does not come back', async () => {
  let lose = () => {};
  const gate = new Promise<void>((resolve) => (lose = resolve));
  interrupt((request, answer) =>
    /^POST .*messages$/.test(request)
      ? loseAnswer(() => answer().then((said) => gate.then(() => said)))
      : undefined,
  );
  await openWithDialogs();
  await write('Oups');
  const sent = async () =>
    (await salons.messages(SMALL, { limit: 10 })).data?.filter(({ content }) => content === 'Oups');
  await waitFor(async () => expect(await sent()).toHaveLength(1));
  // Back on the network, the room loads again.
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  await hold(/^Vous : Oups /, 'Supprimer');
  fireEvent.press(await screen.findByText('Supprimer'));
  await waitFor(async () => expect(await sent()).toEqual([]));
  lose();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  jest.restoreAllMocks();
  await act(() => flushOfflineQueue());
  expect(await sent()).toEqual([]);
  expect(screen.queryByLabelText(/^Vous : Oups /)).toBeNull();
});

test('a text that is deleted once the room has shown it, after a lost answer, does not come back', async () => {
  // Without a channel, the room loads again every few seconds.
  let mayLoad = true;
  interrupt((request, answer) => {
    if (!mayLoad && request.includes('/messages?')) return cut();
    return /^POST .*messages$/.test(request) ? loseAnswer(answer) : undefined;
  });
  await openWithDialogs();
  mayLoad = false;
  await write('Oups');
  await screen.findByText('Message en file, sera envoyé à la reconnexion.');
  fireEvent(await screen.findByLabelText(/^Vous : Oups /), 'longPress');
  await screen.findByLabelText('Supprimer');
  expect(screen.queryByLabelText('Réagir avec 👍')).toBeNull();
  mayLoad = true;
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  // The open menu follows the text, which has arrived.
  await screen.findByLabelText('Réagir avec 👍');
  fireEvent.press(screen.getByLabelText('Supprimer'));
  fireEvent.press(await screen.findByText('Supprimer'));
  await waitFor(() => expect(screen.queryByLabelText(/^Vous : Oups /)).toBeNull());
  jest.restoreAllMocks();
  await act(() => flushOfflineQueue());
  const { data = [] } = await salons.messages(SMALL, { limit: 10 });
  expect(data.filter(({ content }) => content === 'Oups')).toEqual([]);
});

test('a reaction stays though the room was loading, with an answer from before it', async () => {
  await open();
  const [thumbs] = await screen.findAllByLabelText('👍 — 2 réaction(s) — tap pour retirer');
  let pass = () => {};
  const gate = new Promise<void>((resolve) => (pass = resolve));
  let isFirst = true;
  const asked = interrupt((request, answer) => {
    if (!isFirst || !request.includes('/messages?')) return undefined;
    isFirst = false;
    return answer().then((said) => gate.then(() => said));
  });
  act(() => onlineManager.setOnline(false));
  act(() => onlineManager.setOnline(true));
  await waitFor(() => expect(isFirst).toBe(false));
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  fireEvent.press(thumbs!);
  await waitFor(() => expect(asked.some((request) => request.endsWith('/react'))).toBe(true));
  await act(async () => pass());
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(screen.getAllByLabelText('👍 — 1 réaction(s) — tap pour réagir')).not.toHaveLength(0);
});

test('a message that a push tells of comes into the open room', async () => {
  const navigation = await open();
  await screen.findAllByLabelText(/^Tahina Rakotomavo : /);
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
  const { data } = await salons.send(salonUuid(1), { content: 'Tout neuf', reply_to_uuid: null });
  act(() => navigation.setParams({ initialMessageUuid: data!.uuid }));
  const shown = await screen.findByText(/^(Tout neuf|Message plus ancien)/);
  expect(shown).toHaveTextContent('Tout neuf');
});

test('a reaction that is refused is taken back', async () => {
  await open();
  const [thumbs] = await screen.findAllByLabelText('👍 — 2 réaction(s) — tap pour retirer');
  refuse('/react');
  fireEvent.press(thumbs!);
  await screen.findByLabelText('👍 — 1 réaction(s) — tap pour réagir');
  await screen.findByText('Pas maintenant.');
  expect(screen.queryByLabelText('👍 — 1 réaction(s) — tap pour réagir')).toBeNull();
});
