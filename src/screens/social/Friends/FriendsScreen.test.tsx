import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { tellChanged } from '../../../api/client/reloads';
import { friends } from '../../../api/friends';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { FriendsScreen } from './FriendsScreen';

const open = () => openScreen('Friends', FriendsScreen);
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const openTab = async (name: string) => fireEvent.press(await screen.findByRole('tab', { name }));
const type = (text: string) =>
  fireEvent.changeText(screen.getByLabelText('Barre de recherche'), text);
const SEARCH = 'GET /api/friends/search-public?q=';
const refused = () => Response.json({ success: false });

afterEach(() => jest.restoreAllMocks());

test('one field filters the friends, and searches the whole community from two characters on', async () => {
  let answerLate: () => void = () => undefined;
  const asked = interrupt((request, answer) =>
    request.startsWith(`${SEARCH}nj&`)
      ? new Promise((resolve) => (answerLate = () => resolve(answer())))
      : undefined,
  );
  const navigation = await open();
  await screen.findByText('Aina Ralambo');
  type('D');
  await waitFor(() => expect(screen.queryByText('Aina Ralambo')).toBeNull());
  expect(screen.getByText('Dina Rajaonarison')).toBeVisible();
  expect(asked.some((request) => request.startsWith(SEARCH))).toBe(false);

  type('Nj');
  await waitFor(() => expect(asked).toContain(`${SEARCH}nj&limit=50`));
  type('Tahina ');
  const tahina = await button(/^Tahina Rakotomavo, Isoraka - Antananarivo · 13 emprunts, ★4\.\d$/);
  // The number of late returns depends on the hour at which the demo starts.
  const rating = String(tahina.props.accessibilityLabel).slice(-3);
  // What is answered late no longer counts.
  await act(async () => answerLate());
  expect(screen.queryByText(/^Njaka/)).toBeNull();
  reads(`Tahina Rakotomavo | Isoraka - Antananarivo · 13 emprunts | ${rating} | Ami`);
  type('Fara Ramanantsoa');
  await screen.findByText('À traiter');
  await press(/^Fara Ramanantsoa, Antsirabe/);
  expect(navigation.getCurrentRoute()?.name).toBe('UserProfile');
  act(() => navigation.goBack());
  type('Voahirana');
  await press('Ajouter Voahirana Razafimandimby en ami');
  await screen.findByText('Envoyée');

  type('');
  await press('Aina Ralambo, Fianarantsoa · 1 emprunt');
  const aina = { userUuid: expect.stringMatching(/45$/) };
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'UserProfile', params: aina });
  act(() => navigation.goBack());
  await press('Discuter avec Aina Ralambo');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: { ...aina, userName: 'Aina Ralambo' },
  });
});

test('two members are asked at once, and their rows say so; a refused search leaves who was found', async () => {
  let isRefused = false;
  const asked = interrupt((request) =>
    isRefused && request.startsWith(SEARCH) ? refused() : undefined,
  );
  const navigation = await open();
  await openTab('Découvrir');
  await screen.findByText(/^50 membres à profil public/);
  reads('Aina Razanajatovo | Mahajanga · 1 emprunt');
  type('Faravohitra');
  await screen.findByText('2 membres à profil public. Filtrez par nom ou ville.');
  act(() => connect(false));
  const closed = screen.getAllByRole('button', { name: /^Ajouter .*hors connexion\)$/ });
  closed.forEach((row) => expect(row).toBeDisabled());
  act(() => connect(true));
  const rows = await screen.findAllByRole('button', { name: /^Ajouter .* en ami$/ });
  [...rows, ...rows].forEach((row) => fireEvent.press(row));
  rows.forEach((row) => expect(row).toBeDisabled());
  const mark = /^Demande d'ami envoyée à/;
  await waitFor(() => expect(screen.getAllByLabelText(mark)).toHaveLength(2));
  expect(asked.filter((request) => request.startsWith('POST /api/friends'))).toHaveLength(2);
  fireEvent.press(screen.getAllByRole('button', { name: /, Faravohitra/ })[0]!);
  expect(navigation.getCurrentRoute()?.name).toBe('UserProfile');
  act(() => navigation.goBack());

  type('xyz');
  await screen.findByText('Aucun membre public trouvé pour « xyz ».');
  type('Faravohitra');
  await waitFor(() => expect(screen.getAllByLabelText(mark)).toHaveLength(2));

  isRefused = true;
  type('zz');
  await waitFor(() => expect(asked).toContain(`${SEARCH}zz&limit=50`));
  expect(screen.getAllByLabelText(mark)).toHaveLength(2);
});

test('whoever is accepted moves from the requests to the friends, until removed', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  let isRefused = true;
  interrupt((request) => (isRefused && request.startsWith('PATCH') ? refused() : undefined));
  await open();
  await openTab('Demandes');
  await screen.findByText('Fara Ramanantsoa');
  reads('Fara Ramanantsoa | Antsirabe | Demande reçue le 12/10/2026');
  await press("Refuser la demande d'ami de Fara Ramanantsoa");
  await screen.findByText('Erreur');
  isRefused = false;
  await press("Accepter la demande d'ami de Fara Ramanantsoa");
  await press("Refuser la demande d'ami de Fara Ramanantsoa");
  await screen.findByText("Demande d'ami acceptée.");
  await waitFor(() => expect(screen.queryByText('Fara Ramanantsoa')).toBeNull());
  await press("Refuser la demande d'ami de Fidy Ravelojaona");
  await screen.findByText("Demande d'ami refusée.");
  await waitFor(() => expect(screen.queryByText('Fidy Ravelojaona')).toBeNull());
  expect(bodiesOf('PATCH')).toEqual([
    { action: 'reject' },
    { action: 'accept' },
    { action: 'reject' },
  ]);
  await openTab('Amis');
  type('F');
  await press('Retirer Fara Ramanantsoa de vos amis');
  act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  await screen.findByText('Ami retiré.');
  expect(screen.queryByText('Fara Ramanantsoa')).toBeNull();
});

test('the tab counts the requests that have come, and a search looks through them only', async () => {
  const asked = interrupt();
  await open();
  await screen.findByText('20');
  await openTab('Demandes');
  const { data = [] } = await friends.requests({ page: 2, limit: 20 });
  asked.length = 0;
  type('FARA ram');
  await waitFor(() => expect(screen.queryByText('Fidy Ravelojaona')).toBeNull());
  screen.getByText('Fara Ramanantsoa');
  type(data.at(-1)!.name);
  await screen.findByText('Aucune demande trouvée pour cette recherche.');
  expect(asked).toEqual([]);
});

test.each([
  ['a refusal without a reason', refused, 'Erreur'],
  ['a lost answer', () => Promise.reject(new TypeError('cut')), /^Erreur réseau/],
])('%s leaves the friend in the list', async (_case, reply, text) => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  interrupt((request) => (request.startsWith('DELETE') ? reply() : undefined));
  await open();
  await press('Retirer Aina Ralambo de vos amis');
  expect(dialog.mock.lastCall?.[1]).toBe("Aina Ralambo ne sera plus dans votre liste d'amis.");
  act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  await screen.findByText(text);
  expect(await button('Retirer Aina Ralambo de vos amis')).toBeEnabled();
});

test('a friend who has left, without a name, breaks nothing; who has no friends is led to the map', async () => {
  const rows = [
    { uuid: 'a1', name: null },
    { uuid: 'a2', name: 'Dina' },
  ];
  interrupt((request) =>
    request.startsWith('GET /api/friends?')
      ? Response.json({ success: true, data: rows })
      : undefined,
  );
  const navigation = await open();
  await screen.findByText('Dina');
  type('d');
  await waitFor(() => expect(screen.getAllByRole('button', { name: /^Retirer/ })).toHaveLength(1));
  screen.getByText('Dina');
  type('');
  rows.length = 0;
  act(() => tellChanged('friends'));
  await press('Découvrir des membres près de vous');
  expect(navigation.getCurrentRoute()?.name).toBe('Map');
});
