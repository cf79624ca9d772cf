import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { ownAccount } from '../../../api/ownAccount';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ReadingMood } from './ReadingMood';

const onMoodChange = jest.fn();
const Page = () => <ReadingMood onMoodChange={onMoodChange} />;
/** Has chosen "Nocturne", without words of their own. */
const NOCTURNAL = '034 00 000 02';
const open = (phone?: string) => openScreen('Profile', Page, { phone });
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const words = () => screen.findByPlaceholderText('Tapez votre citation ou pensée du moment…');
const onPhone = async () => [
  await AsyncStorage.getItem('tezi-reading-mood'),
  await AsyncStorage.getItem('tezi-reading-mood-quote'),
];

beforeEach(async () => {
  onMoodChange.mockClear();
  await AsyncStorage.clear();
});
afterEach(() => jest.restoreAllMocks());

test("the service's mood shows, and the member's words stay when it changes", async () => {
  interrupt();
  await open(NOCTURNAL);
  await screen.findByDisplayValue('La nuit est faite pour les livres qui murmurent.');
  screen.getByText("Envie d'atmosphère et de mystère");
  expect(onMoodChange.mock.calls).toEqual([['nocturne']]);

  fireEvent(await words(), 'focus');
  fireEvent.changeText(await words(), 'Un livre, la pluie.');
  screen.getByText('Appuyez ailleurs pour enregistrer · 19/200');
  fireEvent(await words(), 'blur');
  await press('Humeur Aventure');
  await screen.findByDisplayValue('Un livre, la pluie.');
  expect(await onPhone()).toEqual(['aventure', 'Un livre, la pluie.']);

  await press("Effacer l'humeur");
  screen.getByText(/^Comment vous sentez-vous aujourd'hui/);
  expect(onMoodChange).toHaveBeenLastCalledWith(null);
  await waitFor(() => expect(bodiesOf('PATCH').at(-1)).toEqual({ mood: null, quote: null }));
  expect(await onPhone()).toEqual([null, 'Un livre, la pluie.']);

  screen.unmount();
  onMoodChange.mockClear();
  await open(NOCTURNAL);
  await waitFor(() => expect(onMoodChange).toHaveBeenCalledWith(null));
  await press('Humeur Aventure');
  await screen.findByDisplayValue('Un livre, la pluie.');
});

test("the app's words for a mood that was taken back make room for the next one's", async () => {
  interrupt();
  await open(NOCTURNAL);
  await words();
  await press("Effacer l'humeur");
  await waitFor(() => expect(bodiesOf('PATCH')).toHaveLength(1));
  await AsyncStorage.setItem('tezi-reading-mood-quote', "L'amour et les livres font bon ménage.");
  screen.unmount();
  onMoodChange.mockClear();
  await open(NOCTURNAL);
  await waitFor(() => expect(onMoodChange).toHaveBeenCalledWith(null));
  await press('Humeur Aventure');
  await screen.findByDisplayValue('Le prochain livre est votre billet pour ailleurs.');
});

test('without an answer the stored mood shows', async () => {
  await open(NOCTURNAL);
  await words();
  screen.unmount();
  onMoodChange.mockClear();
  interrupt((request) => (request.includes('mood') ? Response.json({ success: true }) : undefined));
  await open(NOCTURNAL);
  await screen.findByDisplayValue('La nuit est faite pour les livres qui murmurent.');
  expect(onMoodChange.mock.calls).toEqual([['nocturne']]);
});

test('words written without a connection reach the service at the next opening', async () => {
  const mine = 'Un livre, la pluie.';
  interrupt((request) =>
    request.startsWith('PATCH')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open(NOCTURNAL);
  fireEvent.changeText(await words(), mine);
  fireEvent(await words(), 'blur');
  await waitFor(() => expect(bodiesOf('PATCH')).toHaveLength(3));
  screen.unmount();
  jest.restoreAllMocks();
  interrupt();
  await open(NOCTURNAL);
  await screen.findByDisplayValue(mine);
  expect(bodiesOf('PATCH')).toEqual([{ mood: 'nocturne', quote: mine }]);
  screen.unmount();
  await open(NOCTURNAL);
  await screen.findByDisplayValue(mine);
  expect(bodiesOf('PATCH')).toHaveLength(1);
});

test('the first choice on a phone that has never reached the service is sent later, too', async () => {
  interrupt((request) =>
    request.includes('/mood') ? Promise.reject(new TypeError('Network request failed')) : undefined,
  );
  await open(NOCTURNAL);
  await press('Humeur Romantique');
  await waitFor(() => expect(bodiesOf('PATCH')).toHaveLength(3));
  screen.unmount();
  jest.restoreAllMocks();
  interrupt();
  await open(NOCTURNAL);
  await waitFor(() => expect(bodiesOf('PATCH')).toMatchObject([{ mood: 'romantique' }]));
  expect((await onPhone())[0]).toBe('romantique');
});

test('what was chosen since on another phone stays, whatever could not be sent from here', async () => {
  let arrived = 0;
  const count = () => void (arrived += 1);
  interrupt((request, answer) =>
    request.startsWith('PATCH') ? loseAnswer(() => answer().finally(count)) : undefined,
  );
  await open(NOCTURNAL);
  await words();
  await press('Humeur Romantique');
  await waitFor(() => expect(arrived).toBe(3));
  screen.unmount();
  jest.restoreAllMocks();
  await ownAccount.saveMood({ mood: 'aventure', quote: 'Au large !' });
  interrupt();
  await open(NOCTURNAL);
  await screen.findByDisplayValue('Au large !');
  fireEvent(await words(), 'focus');
  fireEvent(await words(), 'blur');
  expect(bodiesOf('PATCH')).toEqual([]);
});

test('a mood that was chosen on another phone shows on return to the page', async () => {
  const navigation = await open(NOCTURNAL);
  await words();
  act(() => navigation.navigate('Friends'));
  await ownAccount.saveMood({ mood: 'detente', quote: null });
  act(() => navigation.goBack());
  await screen.findByDisplayValue('Un thé, un plaid, un livre — voilà le trio du bonheur.');
  reads('Votre humeur | Envie de douceur et de confort | Effacer');
  expect(onMoodChange).toHaveBeenLastCalledWith('detente');
});

test('what is chosen before the service has answered stays', async () => {
  let answerNow = () => {};
  interrupt((request, answer) =>
    request === 'GET /api/users/me/mood'
      ? new Promise((resolve) => (answerNow = () => resolve(answer())))
      : undefined,
  );
  await open(NOCTURNAL);
  await press('Humeur Romantique');
  await act(async () => answerNow());
  screen.getByText("Envie de tendresse et d'émotions");
  expect(onMoodChange.mock.calls).toEqual([['romantique']]);
  expect((await onPhone())[0]).toBe('romantique');
});

test('quick choices reach the service one at a time, the latest last', async () => {
  const waiting: (() => void)[] = [];
  interrupt((request, answer) =>
    request.startsWith('PATCH')
      ? new Promise((resolve) => waiting.push(() => resolve(answer())))
      : undefined,
  );
  await open(NOCTURNAL);
  await words();
  await press('Humeur Romantique');
  await press('Humeur Détente');
  await press('Humeur Aventure');
  await waitFor(() => expect(waiting).toHaveLength(1));
  await act(async () => waiting[0]?.());
  await waitFor(() => expect(waiting).toHaveLength(2));
  await act(async () => waiting[1]?.());
  expect(bodiesOf('PATCH')).toMatchObject([{ mood: 'romantique' }, { mood: 'aventure' }]);
});
