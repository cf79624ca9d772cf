import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { auth } from '../../../api/auth';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { RoomWithDialogs, SMALL, open, openWithDialogs, salonUuid, write } from './testHelpers';

const ADMINISTRATOR = '034 00 000 05';
const CREATOR = '034 00 000 02';

afterEach(() => jest.restoreAllMocks());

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
