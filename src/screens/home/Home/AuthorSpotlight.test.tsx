import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AuthorSpotlight } from './AuthorSpotlight';
import { MALAGASY_AUTHOR_NAMES, pickMalagasyAuthor } from './spotlightRotation';

const KEY = 'tezi_author_spotlight_cache_v3';
const { name: inTurn, slot } = pickMalagasyAuthor(new Date());
const kept = async () => JSON.parse((await AsyncStorage.getItem(KEY)) ?? 'null');
const keep = (name: string, slotIndex = slot.index) =>
  AsyncStorage.setItem(KEY, JSON.stringify({ slotIndex, author: { name, bio: 'Poète.' } }));

const answer = (data: unknown) => Response.json({ success: true, data });
const nameIn = (request: string) => new URL(request.split(' ')[1]!, 'http://a').searchParams;
const press = async (label: string | RegExp) =>
  fireEvent.press(await screen.findByLabelText(label));
const header = () => screen.findByLabelText(/^Découvrir la fiche de /);

afterEach(() => jest.restoreAllMocks());

test('the writer in turn comes with a life and books, and is kept for the slot', async () => {
  await keep('Dox', slot.index - 1);
  const own = { uuid: '0b000000-0000-4000-8000-000000000001', title: 'Traduit de la Nuit' };
  interrupt((request) => {
    if (request.includes('/author-bio'))
      return answer({ bio: 'Une longue vie.', shortBio: 'Une vie.', nationality: 'Malgache' });
    if (request.includes('/api/books?')) return answer([own]);
    if (!request.includes('/search-external')) return undefined;
    return answer([
      { title: 'traduit de la nuit', author: inTurn },
      { title: 'Poèmes', author: inTurn.toUpperCase(), publishedDate: '1934-05' },
      { title: "D'un autre", author: 'Victor Hugo' },
      { title: 'Sans auteur' },
    ]);
  });
  const navigation = await openScreen('Home', AuthorSpotlight);
  await press('Lire plus');
  screen.getByText('Une longue vie.');
  await press('Lire moins');
  screen.getByText('Une vie.');
  const weekday = slot.next.toLocaleDateString('fr', { weekday: 'long' });
  reads(`prochaine le ${weekday}`);
  screen.getByText('1 au catalogue');
  expect(
    screen.getAllByLabelText(/^Couverture de /).map(({ props }) => props.accessibilityLabel),
  ).toEqual(
    ['Traduit de la Nuit', 'Poèmes', 'Sans auteur'].map((title) => `Couverture de ${title}`),
  );
  expect(await kept()).toMatchObject({
    slotIndex: slot.index,
    manualPick: false,
    author: { name: inTurn, nationality: 'Malgache', portraitUrl: null },
    catalogBooks: [own],
    externalBooks: [{}, { title: 'Poèmes' }, { title: 'Sans auteur' }],
  });
  fireEvent.press(await header());
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'AuthorDetail',
    params: { author: { name: inTurn } },
  });
  act(() => navigation.goBack());
  await press(`Traduit de la Nuit de ${inTurn} — disponible au catalogue`);
  expect(navigation.getCurrentRoute()?.params).toEqual({ bookUuid: own.uuid });
  act(() => navigation.goBack());
  await press(`Poèmes de ${inTurn}`);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toEqual({ initialSearch: 'Poèmes' }),
  );
});

test('a kept writer is shown without loading; what is missing can be asked for', async () => {
  await keep('Rodlish');
  const asked = interrupt((request) =>
    request.includes('/author-bio') ? Response.json({ success: false }) : undefined,
  );
  await openScreen('Home', AuthorSpotlight);
  await screen.findByLabelText('Découvrir la fiche de Rodlish');
  await screen.findByText('Poète.');
  expect(asked.filter((request) => request.includes('/api/books'))).toEqual([]);
  await press('Autre auteur');
  await screen.findByText('Bio indisponible pour le moment.');
  const { author, manualPick } = await kept();
  expect(manualPick).toBe(true);
  expect(author.name).not.toBe('Rodlish');
  // The round goes on with writers who have not been shown yet.
  const shown = [author.name];
  while (shown.length < MALAGASY_AUTHOR_NAMES.length - 1) {
    await press('Autre auteur');
    await waitFor(async () => expect(shown).not.toContain((await kept()).author.name));
    shown.push((await kept()).author.name);
    await waitFor(() => expect(screen.getByLabelText('Autre auteur')).toBeEnabled());
  }
  await press('Réessayer');
  const lives = () => asked.filter((request) => request.includes('/author-bio'));
  await waitFor(() => expect(lives()).toHaveLength(MALAGASY_AUTHOR_NAMES.length));
  expect((await header()).props.accessibilityLabel).toContain(shown.at(-1));
});

test("one writer's heart is never the next one's", async () => {
  await keep('Rodlish');
  let answerLate = () => {};
  interrupt((request) => {
    if (!request.includes('/followed-authors/check')) return undefined;
    if (nameIn(request).get('author') !== 'Rodlish') return answer({ followed: false });
    return new Promise((resolve) => (answerLate = () => resolve(answer({ followed: true }))));
  });
  await openScreen('Home', AuthorSpotlight);
  await screen.findByLabelText('Suivre Rodlish');
  await press('Autre auteur');
  await waitFor(() => expect(screen.queryByLabelText('Suivre Rodlish')).toBeNull());
  answerLate();
  await press(/^Suivre /);
  await screen.findByText(/^Vous suivez .* — vous serez notifié à chaque nouveauté\.$/);
  await press(/^Ne plus suivre /);
  await screen.findByText(/^Vous ne suivez plus /);
  screen.getByText('Suivre');
});

test('a refused heart goes back', async () => {
  await keep('Rodlish');
  interrupt((request) =>
    request.startsWith('POST') && request.includes('followed')
      ? Response.json({ success: false, message: 'Trop de plumes suivies.' })
      : undefined,
  );
  await openScreen('Home', AuthorSpotlight);
  await press('Suivre Rodlish');
  await screen.findByText('Trop de plumes suivies.');
  screen.getByLabelText('Suivre Rodlish');
});
