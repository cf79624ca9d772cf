import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Share } from 'react-native';

import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { RiddleGameScreen } from './RiddleGameScreen';

const guess = async (title: string) => {
  fireEvent.changeText(await screen.findByPlaceholderText('Tapez le titre du livre...'), title);
  fireEvent.press(screen.getByLabelText('Proposer ce titre'));
};

afterEach(() => jest.restoreAllMocks());

test('a wrong title brings a clue, the same again is not sent, the right one ends the game', async () => {
  const asked = interrupt();
  await openScreen('RiddleGame', RiddleGameScreen);
  await screen.findByText('Essai 1 / 6');
  await screen.findByText('Jour 4/10');
  await guess('Zadig');
  await screen.findByLabelText('Genre : Classique');
  screen.getByLabelText('Année — indice en cours, à découvrir au prochain essai');
  screen.getByLabelText('Titre non révélé');
  screen.getByText('Non. Voici un nouvel indice : Classique');
  await screen.findByText('Essai 2 / 6');
  await screen.findByDisplayValue('');
  expect(screen.queryByText(/^Perdu/)).toBeNull();

  await guess(' zadig ');
  await screen.findByText('Vous avez déjà proposé ce titre.');
  screen.getByDisplayValue(' zadig ');
  expect(asked.filter((request) => request.startsWith('POST /api/riddles'))).toHaveLength(1);

  // A title of the catalogue is offered once the typing pauses.
  const field = screen.getByPlaceholderText('Tapez le titre du livre...');
  fireEvent.changeText(field, 'candid');
  fireEvent.press(await screen.findByLabelText('Sélectionner : Candide — Voltaire'));
  expect(field.props.value).toBe('Candide');
  fireEvent(field, 'submitEditing');
  await screen.findByText('Trouvé en 2/6 !');
  reads('Trouvé en 2/6 ! | Candide | Voltaire | Classique');
  expect(screen.queryByPlaceholderText('Tapez le titre du livre...')).toBeNull();
  screen.getByText('Jour 4/10 du cycle');
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  fireEvent.press(screen.getByLabelText('Partager mon résultat'));
  await waitFor(() => expect(share).toHaveBeenCalled());
  expect(share.mock.lastCall?.[0]).toMatchObject({
    message: expect.stringMatching(/^BOOK ZORANI' #120 — 2\/6\n\nGenre : Classique\n/),
  });
});

test('a guess whose answer was lost counts once, and the page says so', async () => {
  interrupt((request, answer) =>
    request.startsWith('POST /api/riddles') ? loseAnswer(answer) : undefined,
  );
  await openScreen('RiddleGame', RiddleGameScreen);
  await guess('Zadig');
  await screen.findByText('Essai 2 / 6');
  expect(screen.queryByText(/Erreur réseau/)).toBeNull();
});

test('after midnight the new riddle shows, and nothing is said of a guess at the old one', async () => {
  const nextDay = () =>
    fetch('http://localhost/demo/clock', { method: 'POST', body: JSON.stringify({ hours: 24 }) });
  const navigation = await openScreen('RiddleGame', RiddleGameScreen);
  await screen.findByText(/^Defi #120/);
  await nextDay();
  await guess('Zadig');
  await screen.findByText(/^Defi #121/);
  await screen.findByText('Non. Voici un nouvel indice : Classique');

  await nextDay();
  act(() => navigation.navigate('TeziSarime'));
  act(() => navigation.goBack());
  await screen.findByText(/^Defi #122/);
  expect(screen.queryByText(/^Non/)).toBeNull();
});

test('a riddle that cannot be loaded can be asked for again; a lost one leads to its book', async () => {
  let isClosed = true;
  const book = { title: 'Nana', author: 'Émile Zola' };
  const lost = { status: 'lost', attempts_count: 6, book };
  let riddle: object = { id: 7, attempts_count: 5, attempts: ['Zadig'] };
  let isRefused = true;
  interrupt((request) => {
    if (request.startsWith('POST /api/riddles')) {
      if (isRefused) return Response.json({ success: false, message: 'Un instant.' });
      riddle = { id: 7, attempts: ['Zadig', 'Bel-Ami'], ...lost };
      return Response.json({ success: true, data: { correct: false, ...lost } });
    }
    return request.includes('/api/riddles/today')
      ? Response.json({ success: !isClosed, data: { riddle } })
      : undefined;
  });
  const navigation = await openScreen('RiddleGame', RiddleGameScreen, { from: 'Home' });
  await screen.findByText('Défi indisponible pour le moment.');
  isClosed = false;
  fireEvent.press(screen.getByLabelText('Réessayer de charger le défi'));
  await guess('Bel-Ami');
  await screen.findByText('Un instant.');
  screen.getByDisplayValue('Bel-Ami');
  isRefused = false;
  fireEvent.press(await screen.findByRole('button', { name: 'Proposer ce titre' }));
  await screen.findByText('Perdu... le défi change demain.');
  await screen.findByText('La réponse était');
  reads('La réponse était | Nana | Émile Zola | Emprunter ce livre');
  screen.getByText('Essai 6 / 6');
  screen.getByText('Bel-Ami');
  expect(screen.queryByPlaceholderText('Tapez le titre du livre...')).toBeNull();
  fireEvent.press(screen.getByLabelText('Emprunter Nana'));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Catalogue',
    params: { initialSearch: 'Nana', focusSearch: true },
  });
  act(() => navigation.goBack());
  fireEvent.press(screen.getByLabelText("Retour à l'accueil"));
  expect(navigation.getCurrentRoute()?.name).toBe('Home');
});
