import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Dimensions, FlatList } from 'react-native';

import { auth } from '../../../../api/auth';
import { tellChanged } from '../../../../api/client/reloads';
import { salons } from '../../../../api/salons';
import { TeziAlertProvider } from '../../../../components/feedback/TeziAlertProvider';
import { bodiesOf } from '../../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../../testing/interrupt';
import { openScreen } from '../../../../testing/openScreen';
import { reads } from '../../../../testing/reads';
import { CorvaneRoomScreen } from '../CorvaneRoomScreen';

const MODERATOR = '034 00 000 02';
const RoomWithDialogs = () => (
  <TeziAlertProvider>
    <CorvaneRoomScreen />
  </TeziAlertProvider>
);

/** The first member's room, or that of who looks after it, on one of its tabs. */
async function open(tab: string, phone?: string, salon = 1) {
  const uuid = `5a000000-0000-4000-8000-00000000000${salon}`;
  const navigation = await openScreen('CorvaneRoom', RoomWithDialogs, {
    params: { uuid },
    phone,
  });
  fireEvent.press(await screen.findByRole('tab', { name: tab }));
  return navigation;
}
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => {
  await waitFor(async () => expect(await button(name)).toBeEnabled());
  fireEvent.press(await button(name));
};
const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(field), text);
const refuse = (started: string) => {
  jest.restoreAllMocks();
  interrupt((request) =>
    request.startsWith(started)
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
};

afterEach(() => jest.restoreAllMocks());

test('a plain member reads every tab, and is offered nothing that moderators do', async () => {
  const navigation = await open('Épinglés');
  const openTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
  const isPlain = () =>
    expect(
      screen.queryAllByRole('button', {
        name: /^(Désépingler|Créer|Fermer le sondage|Supprimer l'|Changer|Retirer le livre)/,
      }),
    ).toEqual([]);
  const [pinned] = await screen.findAllByRole('button', { name: /^Voir le message de Voahirana/ });
  expect(pinned).toHaveTextContent(
    /dimanche 20 septembre · \d\d:\d\dJe le relis pour la troisième fois\.$/,
  );
  isPlain();
  openTab('Citations');
  await screen.findByText('« On ne voyage jamais seul avec un livre. »');
  reads(
    `« On ne voyage jamais seul avec un livre. » | Miora Rasolofonirina | · | p. 42 | · |
    dimanche 11 octobre | Les Misérables | Supprimer`,
  );
  reads('« Lire, c’est déjà répondre. » | Njaka lit tout | · | jeudi 8 octobre');
  // The first button is that of the current book.
  fireEvent.press(screen.getAllByLabelText('Voir Les Misérables dans le catalogue')[1]!);
  expect(navigation.getCurrentRoute()?.name).toBe('BookDetail');
  act(() => navigation.goBack());
  openTab('Sondages');
  await screen.findByText('Que lire ensuite ?');
  reads(
    `Quel jour pour se retrouver ? | Choix unique | · | 3 votes |
    Samedi | 2 · 67% | Dimanche | 1 · 33% | Retirer mon vote |
    Que lire ensuite ? | Choix multiple | · | 2 votes |
    Un policier | 0 · 0% | Un classique | 1 · 50% | De la poésie | 1 · 50% |
    Le livre de ce mois-ci ? | Choix unique | · | 1 vote | · | Fermé | Celui-ci | 1 · 100%`,
  );
  isPlain();
  await press('Retirer mon vote pour Samedi');
  // The result would influence the next vote.
  expect(await button('Voter pour Samedi')).toHaveTextContent('Samedi');
  await press('Voter pour Dimanche');
  await press('Retirer mon vote');
  expect(await button('Voter pour Dimanche')).toHaveTextContent('Dimanche');
  openTab('Notes');
  await screen.findByText('Rencontre au café');
  reads('Notes du salon | 4.5 | 2 avis | Noter ce livre | Critiques (2)');
  reads('Tahina Rakotomavo | Je l’ai offert deux fois. | samedi 10 octobre');
  reads(
    `20 | oct. | Rencontre au café | mardi 20 octobre |
    Apportez votre exemplaire. | Première partie`,
  );
  isPlain();
});

test('what could not be saved is there again at the next opening, also after another tab', async () => {
  await open('Citations');
  refuse('POST');
  await press('Ajouter une citation');
  expect(await button('Enregistrer la citation')).toBeDisabled();
  type('Saisissez la citation ici…', ' Lire, c’est relire. ');
  await press('Enregistrer la citation');
  await screen.findByText('Pas maintenant.');
  await waitFor(() => expect(screen.queryByText('Nouvelle citation')).toBeNull());

  jest.restoreAllMocks();
  interrupt();
  fireEvent.press(screen.getByRole('tab', { name: 'Sondages' }));
  fireEvent.press(screen.getByRole('tab', { name: 'Citations' }));
  await press('Ajouter une citation');
  await press('Fermer');
  await press('Ajouter une citation');
  type('ex. 42', '7');
  await press('Enregistrer la citation');
  await screen.findByText('«\u00a0Lire, c’est relire.\u00a0»');
  screen.getByText('p. 7');
  expect(bodiesOf('POST')).toContainEqual({ quoteText: 'Lire, c’est relire.', pageNumber: '7' });
  // Only one's own can be deleted.
  const removers = () => screen.getAllByRole('button', { name: 'Supprimer cette citation' });
  expect(removers()).toHaveLength(2);
  refuse('DELETE');
  fireEvent.press(removers()[0]!);
  await screen.findByText('Pas maintenant.');
  screen.getByText('p. 7');
  jest.restoreAllMocks();
  fireEvent.press(removers()[0]!);
  await waitFor(() => expect(screen.queryByText('p. 7')).toBeNull());
});

test('another answer takes the place of the former one, in this order, and the figures follow', async () => {
  await open('Sondages');
  await button('Retirer mon vote pour Samedi');
  screen.getByText('2 · 67%');
  const asked = interrupt();
  await press('Voter pour Dimanche');
  fireEvent.press(await button('Retirer mon vote pour Dimanche'));
  screen.getByText('2 · 67%');
  screen.getByText('1 · 33%');
  const votes = () =>
    asked.filter((request) => request.endsWith('/vote')).map((request) => request.split(' ')[0]);
  await waitFor(() => expect(votes()).toEqual(['DELETE', 'POST']));

  refuse('POST');
  await press('Voter pour Samedi');
  await screen.findByText('Pas maintenant.');
  // The former vote went first.
  await button('Voter pour Dimanche');
  await button('Voter pour Samedi');
});

test('several answers are chosen and taken back one by one, where the question allows it', async () => {
  await open('Sondages');
  const asked = interrupt();
  for (const name of [
    'Voter pour Un policier',
    'Voter pour Un classique',
    'Retirer mon vote pour Un policier',
  ])
    await press(name);
  await button('Voter pour Un policier');
  await button('Retirer mon vote pour Un classique');
  await waitFor(() => expect(asked.filter((request) => request.endsWith('/vote'))).toHaveLength(3));
  const votes = bodiesOf('POST').filter((body) => 'optionIndex' in (body as object));
  expect(votes).toEqual([{ optionIndex: 0 }, { optionIndex: 1 }]);
  expect(bodiesOf('DELETE')).toEqual([{ optionIndex: 0 }]);
});

test('a vote whose answer was lost is sent again', async () => {
  await open('Sondages');
  const isVote = (request: string) => /^POST .*\/vote$/.test(request);
  const asked = interrupt((request, answer) =>
    isVote(request) && asked.filter(isVote).length === 1 ? loseAnswer(answer) : undefined,
  );
  await press('Voter pour Dimanche');
  await waitFor(() => expect(asked.filter(isVote)).toHaveLength(2));
  await screen.findByText('1 · 33%');
  expect(await button('Retirer mon vote pour Dimanche')).toBeEnabled();
  expect(screen.queryByText('Erreur réseau')).toBeNull();
});

test('a vote on its way is still there after a look at another tab', async () => {
  await open('Sondages');
  let answer = () => {};
  const isTaken = new Promise<void>((resolve) => (answer = resolve));
  interrupt((request, ask) => (request.endsWith('/vote') ? isTaken.then(ask) : undefined));
  await press('Voter pour Dimanche');
  fireEvent.press(screen.getByRole('tab', { name: 'Citations' }));
  await screen.findByText('Citations du salon');
  fireEvent.press(screen.getByRole('tab', { name: 'Sondages' }));
  await button('Retirer mon vote pour Dimanche');
  answer();
});

test('a moderator writes a poll, and closes it', async () => {
  await open('Sondages', MODERATOR);
  interrupt();
  await press('Créer un sondage');
  type('Option 1', 'Ici');
  type('Option 2', 'Là');
  expect(await button('Créer le sondage')).toBeDisabled();
  expect(screen.queryByRole('button', { name: "Supprimer l'option 2" })).toBeNull();
  type('Que lisez-vous ce mois-ci ?', ' Où ? ');
  expect(await button('Créer le sondage')).toBeEnabled();
  await press('Ajouter une option');
  type('Option 2', ' ');
  expect(await button('Créer le sondage')).toBeDisabled();
  type('Option 3', ' Là-bas');
  await press("Supprimer l'option 2");
  expect(screen.getByPlaceholderText('Option 2')).toHaveProp('value', ' Là-bas');
  fireEvent.press(screen.getByRole('checkbox', { name: 'Activer le choix multiple' }));
  await press('Créer le sondage');
  await screen.findByText('Sondage créé.');
  expect(bodiesOf('POST')).toContainEqual({
    question: 'Où ?',
    options: ['Ici', 'Là-bas'],
    isMultiple: true,
  });
  await screen.findByRole('button', { name: 'Voter pour Là-bas' });
  const close = () =>
    fireEvent.press(screen.getAllByRole('button', { name: 'Fermer le sondage' })[0]!);
  refuse('PATCH');
  close();
  await screen.findByText('Pas maintenant.');
  await button('Voter pour Là-bas');
  jest.restoreAllMocks();
  close();
  expect(await button('Option 2 : Là-bas — 0 vote(s), 0%')).toBeDisabled();
});

test('another book starts without ratings; without a book there are no notes', async () => {
  const navigation = await open('Notes', MODERATOR);
  await screen.findByText('Ma note : 5');
  for (const text of ['Victor Hugo', 'Chapitre 12', '4.5', '2 avis', 'Je l’ai offert deux fois.'])
    screen.getByText(text);
  // A low screen has room for one line only.
  const window = Dimensions.get('window');
  const setHeight = (height: number) =>
    act(() => Dimensions.set({ window: { ...window, height } }));
  setHeight(560);
  screen.getByText('Les Misérables · Chapitre 12');
  for (const name of ['Changer le livre en cours', 'Retirer le livre en cours']) await button(name);
  await press('Voir Les Misérables dans le catalogue');
  setHeight(window.height);
  const params = { bookUuid: expect.stringMatching(/01$/) };
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'BookDetail', params });
  act(() => navigation.goBack());
  const milestone = 'Jalon courant (ex. Chapitre 5, page 120…)';
  const choose = async () => {
    await press('Changer le livre en cours');
    await screen.findByText('Tapez au moins 2 caractères pour rechercher.');
    expect(await button('Confirmer le livre en cours')).toBeDisabled();
    type('Rechercher dans le catalogue…', 'xyz');
    expect(screen.queryByText('Aucun livre trouvé.')).toBeNull();
    await screen.findByText('Aucun livre trouvé.');
    type('Rechercher dans le catalogue…', ' fleurs du mal ');
    await press('Sélectionner Les Fleurs du mal');
  };
  await choose();
  type(milestone, 'Spleen');
  await press('Fermer');
  await choose();
  expect(screen.getByPlaceholderText(milestone)).toHaveProp('value', '');
  type(milestone, ' Élévation ');
  await press('Confirmer le livre en cours');
  await button('Voir Les Fleurs du mal dans le catalogue');
  await screen.findByText('Aucune critique. Soyez le premier à donner votre avis !');
  expect(screen.queryByText(/^Ma note/)).toBeNull();
  for (const text of ['4.5', '0.0']) expect(screen.queryByText(text)).toBeNull();
  for (const text of ['Élévation', '0 avis']) screen.getByText(text);

  await press('Noter ce livre');
  await press('4 étoiles');
  type('Partagez votre avis sur ce livre…', ' À relire ');
  refuse('POST');
  await press('Enregistrer ma note');
  await waitFor(() => expect(screen.queryByText('Votre note')).toBeNull());
  jest.restoreAllMocks();
  interrupt();
  await press('Noter ce livre');
  expect(await button('4 étoiles')).toBeSelected();
  await press('Enregistrer ma note');
  await screen.findByText('4.0');
  await screen.findByText('Ma note : 4');
  reads('4.0 | 1 avis | Ma note : 4 | Modifier ma note | Critiques (1)');
  const sent = { bookId: expect.anything(), rating: 4, review: 'À relire' };
  expect(bodiesOf('POST')).toContainEqual(sent);
  await press('Modifier ma note');
  await press('1 étoile');
  type('Partagez votre avis sur ce livre…', 'Non, finalement');
  await press('Fermer');
  await press('Modifier ma note');
  expect(await button('4 étoiles')).toBeSelected();
  expect(screen.queryByDisplayValue('Non, finalement')).toBeNull();
  await press('Fermer');
  refuse('DELETE');
  await press('Retirer le livre en cours');
  await screen.findByText('Pas maintenant.');
  await button('Voir Les Fleurs du mal dans le catalogue');
  jest.restoreAllMocks();
  await press('Retirer le livre en cours');
  await button('Définir un livre en cours');
  expect(screen.queryByRole('tab', { name: 'Notes' })).toBeNull();
});

test('notes that did not come are asked for again; they give the average where the service has none', async () => {
  let isPaused = true;
  interrupt((request, answer) => {
    const [, panel] = /^GET .*\/(ratings|events)$/.exec(request) ?? [];
    if (panel && isPaused) return Response.json({ success: false, message: `Pas de ${panel}.` });
    if (panel === 'events') return Response.json({ success: true, data: [] });
    const ratings = [4, 5, 4].map((rating, id) => ({ id, rating, author_name: 'Lala' }));
    if (panel) return Response.json({ success: true, data: ratings });
    return /^GET .*corvane\/[^/]+$/.test(request)
      ? answer().then(async (record) => {
          const { data } = await record.json();
          return Response.json({ success: true, data: { ...data, averageRating: null } });
        })
      : undefined;
  });
  await open('Notes');
  await screen.findByText('Pas de ratings.');
  await screen.findByText('Pas de events.');
  isPaused = false;
  for (const retry of screen.getAllByRole('button', { name: 'Réessayer' })) fireEvent.press(retry);
  await screen.findByText('3 avis');
  reads('4.3 | 3 avis');
  await screen.findByText('Aucun événement à venir');
  screen.getByText('Les modérateurs peuvent créer des événements.');
});

async function chooseOnOtherPhone(title: string) {
  const { data: [next] = [] } = await salons.findBooks(title);
  const colleague = await auth.login('034 00 000 05', 'demo-1234');
  await fetch('http://localhost/api/corvane/5a000000-0000-4000-8000-000000000001/current-book', {
    method: 'PUT',
    headers: {
      authorization: `Bearer ${colleague.data?.accessToken}`,
      'content-type': 'application/json',
    },
    body: JSON.stringify({ bookId: next?.uuid }),
  });
}

test('a rating is not stored under the book that a moderator has chosen meanwhile', async () => {
  await open('Notes');
  await press(/^(Noter ce livre|Modifier ma note)$/);
  await press('2 étoiles');
  await chooseOnOtherPhone('candide');
  act(() => tellChanged('salons'));
  await screen.findByText(/Candide/);
  await press('Enregistrer ma note');
  await screen.findByText("Ce n'est plus le livre du salon.");
});

test('dates come in their order, those without one first; a moderator adds and deletes them', async () => {
  await open('Notes', MODERATOR);
  await press('Créer un événement');
  type('ex. Rencontre autour du Chapitre 5', 'Réveillon');
  expect(await button("Créer l'événement")).toBeDisabled();
  type('2024-12-31', '2024-12-31');
  const milestone = await button('Sélectionner un jalon associé');
  for (const title of [
    'Aucun jalon',
    'Première partie',
    'La fin',
    'Aucun jalon',
    'Première partie',
  ]) {
    expect(milestone).toHaveTextContent(title);
    fireEvent.press(milestone);
  }
  type("Détails de l'événement…", ' On danse. ');
  await press("Créer l'événement");
  await screen.findByText('mardi 31 décembre');
  reads('31 | déc. | Réveillon | mardi 31 décembre | On danse. | La fin');
  const titles = () =>
    screen
      .getAllByRole('button', { name: /^Supprimer l'événement / })
      .map((each) => each.props.accessibilityLabel.slice("Supprimer l'événement ".length));
  expect(titles()).toEqual(['Échange de livres', 'Réveillon', 'Rencontre au café']);
  refuse('DELETE');
  await press("Supprimer l'événement Réveillon");
  await screen.findByText('Pas maintenant.');
  expect(titles()).toHaveLength(3);
  jest.restoreAllMocks();
  await press("Supprimer l'événement Réveillon");
  await waitFor(() => expect(titles()).toHaveLength(2));
});

test('a pinned message leads to the discussion; moderators take the pin away', async () => {
  await open('Épinglés', MODERATOR);
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToIndex').mockReturnValue();
  const all = await screen.findAllByRole('button', { name: 'Désépingler ce message' });
  expect(all).toHaveLength(2);
  fireEvent.press(all[0]!);
  await screen.findByText('Message désépinglé.');
  await waitFor(() => reads('Messages épinglés | 1'));
  fireEvent.press(await button('Aller à ce message dans la discussion'));
  await waitFor(() => expect(screen.getByRole('tab', { name: 'Discussion' })).toBeSelected());
  await waitFor(() => expect(scroll.mock.lastCall?.[0]).toMatchObject({ index: 7 }));
});

test('an archived salon offers its moderators nothing to add', async () => {
  await open('Sondages', MODERATOR, 5);
  for (const name of ['Créer un sondage', 'Définir un livre en cours']) {
    expect(await button(`${name} (indisponible, salon archivé)`)).toBeDisabled();
  }
  await press(/^Gérer les membres/);
  const exclude = 'Exclure Miora Rasolofonirina du salon (indisponible, salon archivé)';
  expect(await button(exclude)).toBeDisabled();
});
