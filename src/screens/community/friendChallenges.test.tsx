/*
 * Walks through friend challenges on their three screens: answering an invitation, creating a
 * challenge and looking through the history. The tests press what a member would press, then check
 * the texts shown, the body of the last POST or the route reached. Names, counts and uuids come
 * from the prepared data of the test service, so a change there shows up here.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { friends as api } from '../../api/friends';
import { ProgressBar } from '../../components/figures/ProgressBar';
import { bodiesOf } from '../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../testing/interrupt';
import { openScreen } from '../../testing/openScreen';
import { reads } from '../../testing/reads';
import { FriendChallengeCreateScreen } from './FriendChallengeCreateScreen';
import { FriendChallengeDetailScreen } from './FriendChallengeDetailScreen';
import { FriendChallengeHistoryScreen } from './FriendChallengeHistoryScreen';

/**
 * Waits for the label to appear before pressing, so callers need no wait of their own. A text must
 * match the whole label, a pattern any part of it.
 */
const press = async (label: string | RegExp) =>
  fireEvent.press(await screen.findByLabelText(label));

afterEach(() => jest.restoreAllMocks());

test('who is invited accepts, and finds the books of the genre', async () => {
  // The answer to the acceptance is lost on its way, and the member must still be told that the
  // challenge is accepted.
  interrupt((request, answer) => (request.endsWith('/respond') ? loseAnswer(answer) : undefined));
  const navigation = await openScreen('FriendChallengeDetail', FriendChallengeDetailScreen, {
    params: { uuid: '6a000000-0000-4000-8000-000000000001' },
  });
  await screen.findByText('Un roman avant la fin du mois');
  reads('Un roman avant la fin du mois | Genre : Roman | Objectif : 1 livre');
  reads('Miora Rasolofonirina | 0 / 1 livre | Vous | En attente');
  // getByText fails on two matches, so exactly one participant has refused at this point. The test
  // on declining expects two afterwards.
  screen.getByText('Refusé');
  await press('Accepter le défi');
  await screen.findByText('Défi accepté !');
  // The invitation must be gone as a whole, both its button and its waiting mark.
  expect(screen.queryByLabelText('Refuser le défi')).toBeNull();
  expect(screen.queryByText('En attente')).toBeNull();
  await press('Trouver des livres Roman dans le catalogue');
  await waitFor(() => expect(navigation.getCurrentRoute()?.params).toEqual({ genre: 'Roman' }));
});

test('in a challenge of all genres, each reader has an own count, and all books are offered', async () => {
  const navigation = await openScreen('FriendChallengeDetail', FriendChallengeDetailScreen, {
    params: { uuid: '6a000000-0000-4000-8000-000000000002' },
  });
  await screen.findByText('Deux livres à deux');
  reads('Deux livres à deux | Objectif : 2 livres');
  reads('Miora Rasolofonirina | 3 / 2 livres | Vous');
  const bars = screen.UNSAFE_getAllByType(ProgressBar);
  // Three books of two would be 150 percent, and the bar stops at 100. One of two gives 50, none
  // gives 0.
  expect(bars.map(({ props }) => props.percent)).toEqual([100, 50, 0]);
  expect(screen.queryByLabelText('Accepter le défi')).toBeNull();
  await press('Parcourir le catalogue pour trouver des livres');
  // Without a genre the catalogue opens with no params at all, unlike the Roman challenge above,
  // which passes its genre on.
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'Catalogue', params: undefined });
});

test('who declines is shown so, and is not sent to the catalogue', async () => {
  await openScreen('FriendChallengeDetail', FriendChallengeDetailScreen, {
    params: { uuid: '6a000000-0000-4000-8000-000000000001' },
  });
  await press('Refuser le défi');
  // Checked right after the press, without waiting: while the refusal is on its way, the opposite
  // answer must be locked.
  expect(screen.getByLabelText('Accepter le défi')).toBeDisabled();
  await screen.findByText('Invitation refusée.');
  await waitFor(() => expect(screen.getAllByText('Refusé')).toHaveLength(2));
  expect(screen.queryByLabelText(/catalogue/)).toBeNull();
});

test('who is no friend any more is not invited', async () => {
  interrupt();
  await openScreen('FriendChallengeCreate', FriendChallengeCreateScreen, {
    from: 'FriendChallengeHistory',
  });
  fireEvent.changeText(await screen.findByLabelText('Nom du defi'), 'Janvier');
  // The first two friends of the service. Both are chosen on the screen before one of them is
  // removed, since the test is about a choice that has become outdated.
  const [gone, friend] = (await api.list()).data!;
  await press(`Inviter ${gone!.name}`);
  await press(`Inviter ${friend!.name}`);
  await api.remove(gone!.uuid);
  // The count drops from two to one without a press. Waiting for it makes sure that the screen
  // knows of the removal before the challenge is sent.
  await screen.findByText('Inviter des amis (1/3)');
  await press('Creer le defi');
  await screen.findByText('Defi cree ! Vos amis sont invites.');
  // With neither goal nor genre chosen, the form sends 2 as the goal and leaves the genre out.
  expect(bodiesOf('POST').at(-1)).toEqual({
    name: 'Janvier',
    targetCount: 2,
    friendUuids: [friend!.uuid],
  });
});

test('a challenge takes a name and at most three friends, in the order of their choice', async () => {
  // The callback reads this flag at each request, so setting it to false later lets the second
  // attempt through without a new interrupt.
  let isRefused = true;
  interrupt((request) =>
    isRefused && request === 'POST /api/friend-challenges'
      ? Response.json({ success: false, message: 'Un défi court déjà.' })
      : undefined,
  );
  const navigation = await openScreen('FriendChallengeCreate', FriendChallengeCreateScreen, {
    from: 'FriendChallengeHistory',
  });
  // The spaces around the name must be gone in the body that is sent. A name by itself does not
  // enable the button, because no friend is invited yet.
  fireEvent.changeText(await screen.findByLabelText('Nom du defi'), '  Janvier  ');
  expect(screen.getByRole('button', { name: 'Creer le defi' })).toBeDisabled();
  const friends = screen.getAllByLabelText(/^Inviter /).slice(0, 4);
  // The labels are read before any press, since a chosen friend changes from "Inviter" to
  // "Desinviter" and the old label would no longer be found.
  const [first, second, third, fourth] = friends.map((row) => String(row.props.accessibilityLabel));
  // Second, first and third fill the three places, and the fourth is turned away with the message.
  // Taking the third back frees a place for the fourth, which leaves second, first, fourth: the
  // order expected in the body, not that of the list.
  for (const label of [second!, first!, third!, fourth!]) await press(label);
  await screen.findByText('Maximum 3 amis par defi.');
  await press(third!.replace('Inviter', 'Desinviter'));
  await press(fourth!);
  await press('Objectif : 5 livres');
  await press('Filtrer par genre : Histoire');
  await press('Creer le defi');
  await screen.findByText('Un défi court déjà.');
  isRefused = false;
  // Nothing is entered again: the form must keep its content after a refusal.
  await press('Creer le defi');
  await screen.findByText('Defi cree ! Vos amis sont invites.');
  // The empty slot skips the third friend. This relies on the screen listing friends in the same
  // order as the service.
  const [one, two, , four] = (await api.list()).data!.map(({ uuid }) => uuid);
  expect(bodiesOf('POST').at(-1)).toEqual({
    name: 'Janvier',
    targetCount: 5,
    genreFilter: 'Histoire',
    friendUuids: [two, one, four],
  });
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('FriendChallengeHistory'));
});

test('the history lists what the member takes part in', async () => {
  const navigation = await openScreen('FriendChallengeHistory', FriendChallengeHistoryScreen);
  // The label must end in a capitalised word and four digits, such as "Janvier 2024". The u flag
  // is needed for \p, which also accepts the accent in "Février".
  const card = await screen.findByLabelText(/^Défi Un roman .* — \p{Lu}\p{L}+ \d{4}$/u);
  reads('Un roman avant la fin du mois | Roman | 1 livre', card);
  fireEvent.press(card);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'FriendChallengeDetail',
    params: { uuid: '6a000000-0000-4000-8000-000000000001' },
  });
  // Going back changes state outside a press, so act lets the screens settle before the next
  // search.
  act(() => navigation.goBack());
  await press('Créer un nouveau défi');
  expect(navigation.getCurrentRoute()?.name).toBe('FriendChallengeCreate');
});

test('who has neither challenges nor friends is told what to do', async () => {
  // The phone number selects the member who is signed in; both openings below use this same one.
  const member = { phone: '034 00 000 76' };
  const navigation = await openScreen(
    'FriendChallengeHistory',
    FriendChallengeHistoryScreen,
    member,
  );
  await screen.findByText('Aucun defi pour le moment');
  await press('Creer un defi');
  expect(navigation.getCurrentRoute()?.name).toBe('FriendChallengeCreate');
  // The first screen is taken down so that the searches below cannot find its texts.
  screen.unmount();

  await openScreen('FriendChallengeCreate', FriendChallengeCreateScreen, member);
  await screen.findByText(/^Vous n'avez pas encore d'amis/);
});
