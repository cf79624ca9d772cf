import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { tellNews } from '../../../../api/client/reloads';
import { getToken } from '../../../../api/client/session';
import { salons } from '../../../../api/salons';
import { TeziAlertProvider } from '../../../../components/feedback/TeziAlertProvider';
import { interrupt } from '../../../../testing/interrupt';
import { openScreen } from '../../../../testing/openScreen';
import { reads } from '../../../../testing/reads';
import { CorvaneRoomScreen } from '../CorvaneRoomScreen';

const OWN = '5a000000-0000-4000-8000-000000000002';
const INVITING = '5a000000-0000-4000-8000-000000000003';
const NJAKA = { uuid: 'a0000000-0000-4000-8000-000000000004', name: 'Njaka' };
const TAHINA = { uuid: 'a0000000-0000-4000-8000-000000000002', name: 'Tahina Rakotomavo' };

const RoomWithDialogs = () => (
  <TeziAlertProvider>
    <CorvaneRoomScreen />
  </TeziAlertProvider>
);
/** From the list of salons. */
async function open(uuid: string, pendingRequester?: typeof NJAKA) {
  const params = { uuid, pendingRequester };
  const navigation = await openScreen('CorvaneRoom', RoomWithDialogs, { params });
  await waitFor(() => expect(navigation.isReady()).toBe(true));
  act(() =>
    navigation.reset({ index: 1, routes: [{ name: 'Corvane' }, { name: 'CorvaneRoom', params }] }),
  );
  return navigation;
}
/** A dialog's buttons come after those that it asks about. */
const button = async (name: string | RegExp) =>
  (await screen.findAllByRole('button', { name })).at(-1)!;
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
/** Another moderator accepts the request. */
const letIn = async ({ uuid: userUuid }: { uuid: string }) =>
  fetch(`http://localhost/api/corvane/${OWN}/invite`, {
    method: 'POST',
    headers: { authorization: `Bearer ${await getToken()}`, 'content-type': 'application/json' },
    body: JSON.stringify({ userUuid, action: 'approve_join' }),
  });
const refuse = (message: string) => Response.json({ success: false, message });

afterEach(() => jest.restoreAllMocks());

test('friends who are not in the salon are invited, also several at once', async () => {
  const asked = interrupt();
  await open(OWN);
  await press(/^Inviter des amis/);
  const [first, second] = await screen.findAllByRole('button', { name: /^Inviter (?!des amis)/ });
  expect(screen.queryByRole('button', { name: 'Inviter Tahina Rakotomavo' })).toBeNull();
  reads('Aina Andriamihaja | Mahajanga | Inviter');
  fireEvent.press(first!);
  fireEvent.press(second!);
  await waitFor(() => expect(screen.getAllByText(/ a été invité\(e\)\.$/)).toHaveLength(2));
  expect(asked.filter((request) => request.endsWith('/invite'))).toHaveLength(2);
  await press('Fermer');
  await waitFor(() => expect(screen.queryByText('Inviter des amis')).toBeNull());
});

test.each([
  ['none', () => Response.json({ success: true, data: [] }), /^Vous n'avez pas encore d'amis\./],
  ['all inside', undefined, 'Tous vos amis sont déjà membres de ce salon.'],
  ['no answer', () => refuse('Service en pause.'), 'Service en pause.'],
])('where there is nobody to invite, the sheet says why: %s', async (_case, answer, text) => {
  const friends = answer ?? (() => Response.json({ success: true, data: [TAHINA] }));
  interrupt((request) => (request === 'GET /api/friends' ? friends() : undefined));
  await open(OWN);
  await press(/^Inviter des amis/);
  await screen.findByText(text);
});

test('who asks to join stays in question until the answer has been taken', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/invite') ? refuse('Réessayez plus tard.') : undefined,
  );
  const navigation = await open(OWN, NJAKA);
  await button('Refuser Njaka');
  reads('Njaka | souhaite rejoindre ce salon | Accepter | Refuser');
  await press('Refuser Njaka');
  await screen.findByText('Demande refusée.');
  await waitFor(() => expect(screen.queryByText("Demande d'accès")).toBeNull());
  act(() => navigation.setParams({ pendingRequester: { ...NJAKA } }));
  await press('Avatar de Njaka — Voir le profil');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('UserProfile'));
  act(() => navigation.goBack());
  await press('Accepter Njaka');
  await screen.findByText('Réessayez plus tard.');
  isRefused = false;
  await press('Accepter Njaka');
  await screen.findByText('Njaka a été invité au salon.');
  await waitFor(() => expect(screen.queryByText("Demande d'accès")).toBeNull());
  // Drawn anew, the room does not ask again.
  expect(navigation.getCurrentRoute()?.params).toEqual({ uuid: OWN });
});

test('a request is in question unless it was accepted elsewhere, also that of a former member', async () => {
  const navigation = await open(OWN, TAHINA);
  await screen.findByLabelText(/^Gérer les membres/);
  expect(screen.queryByText("Demande d'accès")).toBeNull();

  const exclude = async () =>
    fetch(`http://localhost/api/corvane/${OWN}/members/${TAHINA.uuid}`, {
      method: 'DELETE',
      headers: { authorization: `Bearer ${await getToken()}` },
    });
  act(() => navigation.goBack());
  await exclude();
  // The phone still has the former list of members.
  act(() => navigation.navigate('CorvaneRoom', { uuid: OWN, pendingRequester: TAHINA }));
  await screen.findByText("Demande d'accès");
  await letIn(TAHINA);
  await press(`Accepter ${TAHINA.name}`);
  await screen.findByText('Ce membre est déjà dans le salon.');
  await waitFor(() => expect(screen.queryByText("Demande d'accès")).toBeNull());

  // A push is tapped while a sheet of the room is open.
  await screen.findByLabelText(/^Salon .*, 3 membres$/);
  await press(/^Inviter des amis/);
  await exclude();
  act(() => {
    tellNews('corvane_join_request');
    navigation.navigate('CorvaneRoom', { uuid: OWN, pendingRequester: { ...TAHINA } });
  });
  await screen.findByLabelText(/^Salon .*, 2 membres$/);
  expect(screen.queryByText("Demande d'accès")).toBeNull();
  await press('Fermer');
  await screen.findByText("Demande d'accès");
});

test('a member is excluded once confirmed, also a newcomer; the creator and moderators never', async () => {
  // Opened by the news of a request that was accepted long ago.
  await open(OWN, TAHINA);
  await screen.findByLabelText(/^Gérer les membres/);
  await letIn(NJAKA);
  const [, , third] = (await salons.get(OWN)).data!.members!;
  await salons.setModerator(OWN, third!.uuid, 'promote');
  await press(/^Gérer les membres/);
  await screen.findByRole('button', { name: /^Exclure Njaka/ });
  await screen.findByText('Miora Rasolofonirina (vous)');
  reads('Miora Rasolofonirina (vous) | Créateur | Tahina Rakotomavo | Membre | Exclure');
  await waitFor(() => reads(`${third!.name} | Modérateur | Njaka`));
  reads('4 membre(s) dans « Chez Miora ». Maintenez pour exclure un membre standard.');
  expect(screen.getAllByRole('button', { name: /^Exclure/ })).toHaveLength(2);
  await press('Exclure Tahina Rakotomavo du salon');
  await press('Exclure');
  await screen.findByText('Tahina Rakotomavo a été exclu(e).');
  await screen.findByText(/^3 membre\(s\)/);
  expect(screen.queryByText("Demande d'accès")).toBeNull();
});

test.each([
  ["Accepter l'invitation", 'Invitation acceptée !', 'CorvaneRoom'],
  ["Refuser l'invitation", 'Invitation refusée.', 'Corvane'],
] as const)('%s', async (name, text, page) => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/respond') ? refuse('Réessayez plus tard.') : undefined,
  );
  const navigation = await open(INVITING);
  await button(name);
  reads('Les classiques du soir | Dix-neuvième siècle | Vous avez été invité(e) à rejoindre');
  await press(name);
  await screen.findByText('Réessayez plus tard.');
  isRefused = false;
  await press(name);
  await screen.findByText(text);
  await waitFor(() => expect(screen.queryByRole('button', { name })).toBeNull());
  expect(navigation.getCurrentRoute()?.name).toBe(page);
});

test.each(['pending', 'accepted'])(
  'a room opens also when the service lists the new member a moment later: %s',
  async (status) => {
    let knownFrom = Infinity;
    interrupt((request, answer) => {
      if (request.endsWith('/respond')) knownFrom = Date.now() + 1500;
      if (request !== `GET /api/corvane/${INVITING}` || Date.now() > knownFrom) return undefined;
      const my_invitation_status = knownFrom < Infinity ? status : 'pending';
      const data = { uuid: INVITING, name: 'Cercle', is_private: 1, my_invitation_status };
      return answer().then(() => Response.json({ success: true, data }));
    });
    await open(INVITING);
    await press("Accepter l'invitation");
    await act(() => new Promise((resolve) => setTimeout(resolve, 800)));
    for (const refusal of screen.queryAllByLabelText("Refuser l'invitation"))
      expect(refusal).toBeDisabled();
    expect(screen.queryByText(/^Vous n'êtes pas membre/)).toBeNull();
    await screen.findByLabelText('Saisir un message', {}, { timeout: 10_000 });
  },
);
