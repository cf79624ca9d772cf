import { act, screen, waitFor } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';

import type { Book } from '../../../api/books';
import { interrupt } from '../../../testing/interrupt';
import { LIST, card, listed, offline, open, press, reachEnd, type } from './testHelpers';

const tooMany = () => Response.json({ success: false, status: 429 }, { status: 429 });

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('only the text that the member stopped at is searched, and late answers change nothing', async () => {
  let answerLate: () => void = () => undefined;
  const asked = interrupt((request, answer) =>
    request.includes('q=germinal')
      ? new Promise((resolve) => (answerLate = () => resolve(answer())))
      : undefined,
  );
  await open();
  await screen.findByText('20+ chargés');
  for (const text of ['g', 'ger', 'germinal']) type(text);
  await waitFor(() => expect(listed(asked, 'q')).toEqual([null, 'germinal']));
  screen.getByLabelText('Chargement du catalogue');

  type('madame bovary');
  await card('Madame Bovary');
  await act(async () => answerLate());
  screen.getByText('1 livre(s) trouvé(s)');

  await press('Effacer la recherche');
  await screen.findByText('20+ chargés');
  expect(listed(asked, 'q')).toEqual([null, 'germinal', 'madame bovary']);

  // Typed again before the pause is over.
  type('madame bovary');
  await screen.findByText('1 livre(s) trouvé(s)');
});

test('pages follow each other, a refused one is asked for again', async () => {
  let isCut = true;
  const asked = interrupt((request) =>
    isCut && request.includes('page=2') ? offline() : undefined,
  );
  await open();
  await screen.findByText('20+ chargés');
  await reachEnd();
  await reachEnd();
  await screen.findByText('Erreur de chargement');
  screen.getByText('20+ chargés');
  isCut = false;
  await press('Réessayer');
  await screen.findByText('40+ chargés');
  await reachEnd();
  await screen.findByText('60+ chargés');
  await press('Passer en vue grille');
  await reachEnd();
  await screen.findByText('80+ chargés');
  await press('Passer en vue liste');
  screen.getByRole('button', { name: 'Passer en vue grille' });
  // The client tries three times by itself.
  expect(listed(asked, 'page')).toEqual(['1', '2', '2', '2', '2', '3', '4']);
});

test('with the "2+" filter the pages go by until there is something to scroll', async () => {
  /** On each page, only the first title has two free copies. */
  const rare = async (answer: Promise<Response>) => {
    const body = (await (await answer).json()) as { data: Book[] };
    const data = body.data.map((book, i) => ({ ...book, copies_available_count: i === 0 ? 2 : 1 }));
    return Response.json({ ...body, data });
  };
  const asked = interrupt((request, answer) =>
    request.startsWith(LIST) ? rare(answer()) : undefined,
  );
  await open({ genre: 'Tous' }, '034 00 000 03');
  await screen.findByText('20+ chargés');
  await press('Filtrer les livres avec 2+ exemplaires');
  await screen.findByText('7 livre(s) trouvé(s)');
  screen.getByText('Fin de la liste');
  expect(listed(asked, 'page')).toEqual(['1', '2', '3', '4', '5', '6', '7']);
  await press('Filtrer les livres avec 2+ exemplaires');
  await screen.findByText('20+ chargés');
});

test('without a network the first page comes from the phone, and nothing else does', async () => {
  await open();
  await screen.findByText('20+ chargés');
  screen.unmount();

  let isCut = true;
  interrupt((request) => (isCut && request.includes('/api/books') ? offline() : undefined));
  await open();
  expect(await screen.findAllByText(/^Mode hors-connexion/)).toHaveLength(2);
  screen.unmount();

  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 25 * 3600_000);
  await open();
  expect(await screen.findAllByText(/^Cache périmé/)).toHaveLength(2);
  screen.getByText('20 livre(s) trouvé(s)');
  clock.mockRestore();

  type('germinal');
  await screen.findByText(/Vérifiez votre connexion/);
  expect(screen.queryByText(/^Aucun résultat/)).toBeNull();

  isCut = false;
  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await card('Germinal');
});

test('a service that is asked too much is left alone for five seconds', async () => {
  let isBusy = true;
  const asked = interrupt((request) =>
    isBusy && request.startsWith(LIST) ? tooMany() : undefined,
  );
  jest.useFakeTimers();
  await open();
  await screen.findByText('Réessai dans 5s…');
  screen.getByText('Trop de requêtes. Veuillez patienter quelques secondes.');
  screen.getByLabelText('Chargement du catalogue');
  isBusy = false;
  for (const left of [4, 3, 2, 1]) {
    await act(() => jest.advanceTimersByTimeAsync(1000));
    screen.getByText(`Réessai dans ${left}s…`);
  }
  expect(listed(asked, 'page')).toHaveLength(1);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await screen.findByText('20+ chargés');
  expect(screen.queryByText(/^Réessai/)).toBeNull();
});

test('a next page that is refused time and again follows in the end', async () => {
  let isBusy = false;
  const asked = interrupt((request) =>
    isBusy && request.startsWith(LIST) ? tooMany() : undefined,
  );
  jest.useFakeTimers();
  await open();
  await screen.findByText('20+ chargés');
  isBusy = true;
  await reachEnd();
  await screen.findByText('Réessai dans 5s…');
  await act(() => jest.advanceTimersByTimeAsync(5000));
  await screen.findByText('Réessai dans 5s…');
  isBusy = false;
  await act(() => jest.advanceTimersByTimeAsync(5000));
  await screen.findByText('40+ chargés');
  expect(listed(asked, 'page')).toEqual(['1', '2', '1', '1', '2']);
});

test('a deep page that is refused sends no bursts', async () => {
  const asked = interrupt((request) => (request.includes('page=3') ? tooMany() : undefined));
  jest.useFakeTimers();
  await open();
  await screen.findByText('20+ chargés');
  await reachEnd();
  await screen.findByText('40+ chargés');
  await reachEnd();
  await screen.findByText('Réessai dans 5s…');
  const pages = ['1', '2', '3', '1', '2'];
  const wait = async (seconds: number) => {
    for (let second = 0; second < seconds; second += 1) {
      await act(() => jest.advanceTimersByTimeAsync(1000));
    }
  };
  await wait(5);
  await waitFor(() => expect(listed(asked, 'page')).toEqual(pages));
  await wait(11);
  expect(listed(asked, 'page')).toEqual(pages);
});

test('a list that the service refuses says why, and can be asked for again', async () => {
  let isRefused = true;
  const refusal = { success: false, message: 'Catalogue en inventaire.' };
  interrupt((request) =>
    isRefused && request.startsWith(LIST) ? Response.json(refusal) : undefined,
  );
  await open();
  await screen.findByText('Catalogue en inventaire.');
  isRefused = false;
  await press('Réessayer');
  await screen.findByText('20+ chargés');
});
