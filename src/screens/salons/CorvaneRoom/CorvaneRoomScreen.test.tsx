import { onlineManager } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter, FlatList, StyleSheet } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { auth } from '../../../api/auth';
import { readQueue } from '../../../api/client/offlineStore';
import { salons } from '../../../api/salons';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { CorvaneRoomScreen } from './CorvaneRoomScreen';

jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: async () => ({ assets: [{ uri: 'blob:photo' }] }),
}));

const salonUuid = (id: number) => `5a000000-0000-4000-8000-${String(id).padStart(12, '0')}`;
const messageUuid = (id: number) => `5b000000-0000-4000-8000-${String(id).padStart(12, '0')}`;
const ADMINISTRATOR = '034 00 000 05';
const CREATOR = '034 00 000 02';

const open = (id = 1, params: object = {}, phone?: string) =>
  openScreen('CorvaneRoom', CorvaneRoomScreen, {
    params: { uuid: salonUuid(id), ...params },
    phone,
  });
const RoomWithDialogs = () => (
  <TeziAlertProvider>
    <CorvaneRoomScreen />
  </TeziAlertProvider>
);
/** With a single message, it is drawn quickly. */
const SMALL = salonUuid(2);
const openWithDialogs = async () => {
  await openScreen('CorvaneRoom', RoomWithDialogs, { params: { uuid: SMALL } });
  await waitFor(() => expect(screen.queryByText('Chargement des messages…')).toBeNull());
};
const refuse = (part: string, message = 'Pas maintenant.') =>
  interrupt((request) =>
    request.includes(part) ? Response.json({ success: false, message }) : undefined,
  );
const write = async (text: string) => {
  fireEvent.changeText(await screen.findByLabelText('Saisir un message'), text);
  fireEvent.press(screen.getByLabelText('Envoyer le message'));
};

afterEach(() => jest.restoreAllMocks());

/** Whether it is drawn paler than the rest, as what waits or is closed. */
const isFaint = ({ props, parent }: ReactTestInstance): boolean =>
  (StyleSheet.flatten(props.style)?.opacity ?? 1) < 1 || (!!parent && isFaint(parent));

const INVITE = /^Inviter des amis dans le salon/;
const MEMBERS = /^Gérer les membres du salon/;
const DETAILS = /^Voir les détails du salon/;
const LEAVE = /^Quitter le salon/;

test.each([
  ['a member', 1, undefined, [DETAILS, LEAVE]],
  ['the creator', 1, CREATOR, [INVITE, MEMBERS, DETAILS]],
  ['an appointed moderator', 1, '034 00 000 03', [INVITE, MEMBERS, DETAILS]],
  ['a stranger at a private salon', 4, undefined, []],
  ['an administrator who has not joined it', 4, ADMINISTRATOR, [INVITE]],
])('%s is offered what they may do', async (_, id, phone, offered) => {
  await open(id, {}, phone);
  await screen.findByLabelText(/^Salon .*, \d+ membres$/);
  const all = [INVITE, MEMBERS, DETAILS, LEAVE];
  expect(all.filter((label) => screen.queryByLabelText(label))).toEqual(offered);
  const isMember = offered.includes(DETAILS);
  expect(screen.queryByText(/^Vous n'êtes pas membre de ce salon\./) === null).toBe(isMember);
});

const ALL = ['Répondre', 'Épingler', 'Modifier', 'Supprimer'];
test.each([
  ['a member', undefined, ['Répondre'], ['Répondre', 'Modifier', 'Supprimer']],
  ['a moderator', CREATOR, ALL, ALL],
])('%s may do with a message what its menu offers', async (_who, phone, withOthers, withOwn) => {
  const navigation = await open(1, {}, phone);
  const [message] = await screen.findAllByLabelText(/^Voahirana Razafimandimby : La scène/);
  reads('Voahirana Razafimandimby | mod', message);
  // Each day begins with its date.
  reads('mardi 13 octobre | V | Voahirana Razafimandimby | mod');
  const offered = async (text: RegExp) => {
    fireEvent(screen.getAllByLabelText(text)[0]!, 'longPress');
    const cancel = await screen.findByLabelText('Annuler');
    const found = ALL.filter((label) => screen.queryByLabelText(label));
    fireEvent.press(cancel);
    await waitFor(() => expect(screen.queryByLabelText('Annuler')).toBeNull());
    return found;
  };
  expect(await offered(/^Voahirana Razafimandimby : La scène/)).toEqual(withOthers);
  expect(await offered(/^Vous : /)).toEqual(withOwn);

  const shown = () =>
    screen.getAllByLabelText(/ — \d\d:\d\d$/).map((row) => row.props.accessibilityLabel);
  const before = shown();
  // Sorted by debate, the list is read from the top.
  const toTop = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  const toNewest = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  fireEvent.press(screen.getByLabelText('Trier par plus de réactions et réponses'));
  expect(shown()).not.toEqual(before);
  await waitFor(() => expect(toTop).toHaveBeenCalledTimes(1));
  expect(toNewest).not.toHaveBeenCalled();
  fireEvent.press(screen.getByLabelText('Trier par ordre chronologique'));
  expect(shown()).toEqual(before);
  await waitFor(() => expect(toNewest).toHaveBeenCalledTimes(1));
  expect(toTop).toHaveBeenCalledTimes(1);
  for (const [picture, page] of [
    ['Voir le profil de Voahirana Razafimandimby', 'UserProfile'],
    ['Voir mon profil', 'Profile'],
  ] as const) {
    fireEvent.press(screen.getAllByLabelText(picture, { includeHiddenElements: true })[0]!);
    expect(navigation.getCurrentRoute()?.name).toBe(page);
    act(() => navigation.goBack());
  }
});

test('messages that did not come can be asked for again; a salon without any says so', async () => {
  let isPaused = true;
  interrupt((request) => {
    if (!request.includes('/messages?')) return undefined;
    return Response.json(
      isPaused ? { success: false, message: 'Service en pause.' } : { success: true, data: [] },
    );
  });
  await open(2);
  await screen.findByText('Service en pause.');
  expect(screen.queryByText('Pas de messages pour le moment.')).toBeNull();
  isPaused = false;
  fireEvent.press(screen.getByText('Réessayer'));
  await screen.findByText('Pas de messages pour le moment.');
});

test.each(['0', false])('a public salon lets everybody in, also when it says %j', async (flag) => {
  const data = { uuid: salonUuid(4), name: 'Cercle', is_private: flag, member_count: 2 };
  interrupt((request) =>
    request === `GET /api/corvane/${salonUuid(4)}`
      ? Response.json({ success: true, data })
      : undefined,
  );
  await open(4);
  await screen.findByLabelText('Saisir un message');
});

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

test('a text that an archived salon has refused does not go back into its closed field', async () => {
  let is_archived = 0;
  interrupt((request, answer) => {
    if (request === `POST /api/corvane/${SMALL}/messages`) {
      is_archived = 1;
      return Response.json({ success: false, message: 'Trop tard.' });
    }
    if (request !== `GET /api/corvane/${SMALL}`) return undefined;
    return answer().then(async (record) => {
      const { data } = await record.json();
      return Response.json({ success: true, data: { ...data, is_archived } });
    });
  });
  await openWithDialogs();
  await write('Un dernier mot');
  await screen.findByText('Salon archivé');
  fireEvent(await screen.findByLabelText(/^Vous : Un dernier mot/), 'longPress');
  await screen.findByLabelText('Supprimer');
  expect(screen.queryByLabelText('Modifier')).toBeNull();
});

test('the messages of a salon from the list do not wait for its record', async () => {
  const path = `GET /api/corvane/${salonUuid(1)}`;
  const asked = interrupt((request) => (request === path ? new Promise(() => {}) : undefined));
  await open(1, { listed: { uuid: salonUuid(1), name: 'Le café', my_role: 'member' } });
  await screen.findByText('Chargement…');
  await waitFor(() => expect(asked.join()).toContain(`${path}/messages`));
});

test.each([
  ['refused', '{"success":false,"message":"Service en pause."}', 'Service en pause.', 1],
  ['half answered', '{"success":true,"data":{"uu', 'Réponse serveur invalide.', 0],
])('a salon that is %s can be asked for again', async (_what, body, told, hints) => {
  interrupt((request) =>
    request === `GET /api/corvane/${salonUuid(1)}` ? new Response(body) : undefined,
  );
  await open();
  await screen.findByText(told);
  expect(screen.queryAllByText(/^Vous n'avez peut-être pas accès/)).toHaveLength(hints);
  jest.restoreAllMocks();
  fireEvent.press(screen.getByText('Réessayer'));
  await screen.findByLabelText('Salon Le café des lecteurs, 6 membres');
});

test('a member let in a moment ago is asked for again, three times at most', async () => {
  const path = `GET /api/corvane/${salonUuid(4)}`;
  const data = {
    uuid: salonUuid(4),
    name: 'Cercle',
    is_private: 1,
    my_invitation_status: 'accepted',
  };
  const asked = interrupt((request) =>
    request === path ? Response.json({ success: true, data }) : undefined,
  );
  await open(4);
  await screen.findByText(/^Vous n'êtes pas membre de ce salon\./);
  const times = () => asked.filter((request) => request === path).length;
  await waitFor(() => expect(times()).toBe(4));
  await act(() => new Promise((resolve) => setTimeout(resolve, 1000)));
  expect(times()).toBe(4);
});

test('a message older than those that are loaded is given up only once they are there', async () => {
  let answer = () => {};
  const isRead = new Promise<void>((resolve) => (answer = resolve));
  interrupt((request, ask) => (request.includes('/messages?') ? isRead.then(ask) : undefined));
  await open(1, { initialMessageUuid: messageUuid(4) });
  await screen.findByText('Chargement des messages…');
  await new Promise((resolve) => setTimeout(resolve, 1500));
  const older = 'Message plus ancien — scrollez pour le retrouver.';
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

test('a member leaves the salon once confirmed, and its page with it', async () => {
  let isRefused = false;
  const asked = interrupt((request) =>
    isRefused && request.startsWith('DELETE')
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
  const params = { uuid: salonUuid(6) };
  const from = 'Corvane';
  const navigation = await openScreen('CorvaneRoom', RoomWithDialogs, {
    params: { ...params, initialTab: 'quotes' },
    from,
  });
  await screen.findByText("Aucune citation pour l'instant");
  fireEvent.press(screen.getByRole('tab', { name: 'Sondages' }));
  await screen.findByText('Les modérateurs peuvent créer des sondages.');
  fireEvent.press(screen.getByRole('tab', { name: 'Épinglés' }));
  await screen.findByText('Aucun message épinglé');
  fireEvent.press(await screen.findByLabelText(DETAILS));
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'CorvaneDetail', params });
  act(() => navigation.goBack());
  reads('On cherche le prochain | · | 3 | · | Public');
  expect(screen.queryByLabelText(/^Définir un livre en cours/)).toBeNull();
  const leave = async () => {
    fireEvent.press(await screen.findByLabelText(LEAVE));
    await screen.findByText('Vous pourrez le rejoindre à nouveau plus tard.');
    fireEvent.press(screen.getAllByRole('button', { name: 'Quitter' }).at(-1)!);
  };
  isRefused = true;
  await leave();
  await screen.findByText('Pas maintenant.');
  expect(navigation.getCurrentRoute()?.name).toBe('CorvaneRoom');
  isRefused = false;
  await leave();
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Corvane'));
  expect(asked).toContain(`DELETE /api/corvane/${salonUuid(6)}/leave`);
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

test('a salon that was archived while the member wrote says so, and is only read from then on', async () => {
  await open();
  await screen.findAllByLabelText(/^Tahina Rakotomavo : /);
  const creator = await auth.login(CREATOR, 'demo-1234');
  await fetch(`http://localhost/api/corvane/${salonUuid(1)}`, {
    method: 'PATCH',
    headers: {
      authorization: `Bearer ${creator.data?.accessToken}`,
      'content-type': 'application/json',
    },
    body: '{"is_archived":true}',
  });
  await write('Bonsoir');
  await screen.findByText('Ce salon est archivé, vous ne pouvez plus envoyer de message.');
  await screen.findByPlaceholderText('Ce salon est archivé — lecture seule');
});
