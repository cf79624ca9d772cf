import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { auth } from '../../api/auth';
import type { Book } from '../../api/books';
import { storeTokens } from '../../api/session';
import { AuthProvider } from '../../app/AuthProvider';
import type { RootParams } from '../../app/navigation/params';
import { ToastProvider } from '../../feedback/ToastProvider';
import { LanguageProvider } from '../../i18n/LanguageProvider';
import { CatalogueScreen } from './CatalogueScreen';

const Stack = createNativeStackNavigator<RootParams>();
const navigation = createNavigationContainerRef<RootParams>();
const Other = () => null;

async function open(params?: RootParams['Catalogue'], phone = '034 00 000 01') {
  const { data } = await auth.login(phone, 'demo-1234');
  await storeTokens(data!.accessToken, data!.refreshToken);
  const cache = new QueryClient({
    defaultOptions: { queries: { staleTime: 300000, gcTime: Infinity } },
  });
  return render(
    <QueryClientProvider client={cache}>
      <LanguageProvider>
        <ToastProvider>
          <AuthProvider>
            <NavigationContainer ref={navigation}>
              <Stack.Navigator>
                <Stack.Screen name="Catalogue" component={CatalogueScreen} initialParams={params} />
                <Stack.Screen name="BookDetail" component={Other} />
              </Stack.Navigator>
            </NavigationContainer>
          </AuthProvider>
        </ToastProvider>
      </LanguageProvider>
    </QueryClientProvider>,
  );
}

type Answer = () => Promise<Response>;

/** The service goes on answering, unless `reply` takes the request. Gives the list requests. */
function listen(reply: (path: string, answer: Answer) => Promise<Response> | undefined = () => undefined) {
  const asked: string[] = [];
  const network = globalThis.fetch;
  jest.spyOn(globalThis, 'fetch').mockImplementation((address, init) => {
    const path = String(address).replace('http://localhost', '');
    if (path.startsWith('/api/books?')) asked.push(decodeURIComponent(path.slice(11)));
    const answer = () => network(address, init);
    return reply(path, answer) ?? answer();
  });
  return asked;
}

const offline = () => Promise.reject(new TypeError('offline'));

async function changed(answer: Answer, change: (book: Book) => Book) {
  const body = (await (await answer()).json()) as { data: Book[] };
  return Response.json({ ...body, data: body.data.map(change) });
}

const type = (text: string) =>
  fireEvent.changeText(screen.getByLabelText('Rechercher un livre ou un auteur'), text);
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const card = (title: string) => screen.findByRole('button', { name: new RegExp(`^${title} par `) });
const reachEnd = () => act(() => screen.UNSAFE_getByType(FlatList).props.onEndReached());

afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('only the text that the member stopped at is searched, and late answers change nothing', async () => {
  let answerLate: () => void = () => undefined;
  const asked = listen((path, answer) =>
    path.includes('q=germinal')
      ? new Promise((resolve) => (answerLate = () => resolve(answer())))
      : undefined,
  );
  await open();
  await screen.findByText('20+ chargés');
  for (const text of ['g', 'ger', 'germinal']) type(text);
  await waitFor(() => expect(asked.at(-1)).toContain('q=germinal'));
  screen.getByLabelText('Chargement du catalogue');

  type('madame bovary');
  await card('Madame Bovary');
  await act(async () => answerLate());
  screen.getByText('1 livre(s) trouvé(s)');
  expect(asked.map((query) => /q=([^&]*)/.exec(query)?.[1])).toEqual([
    undefined,
    'germinal',
    'madame+bovary',
  ]);

  await press('Effacer la recherche');
  await screen.findByText('20+ chargés');
  expect(asked).toHaveLength(3);
});

test('pages follow each other, a refused one is asked for again', async () => {
  let isCut = true;
  const asked = listen((path) => (isCut && path.includes('page=2') ? offline() : undefined));
  await open();
  await screen.findByText('20+ chargés');
  await reachEnd();
  await reachEnd();
  await screen.findByText('Erreur de chargement');
  screen.getByText('20+ chargés');
  isCut = false;
  await reachEnd();
  await screen.findByText('40+ chargés');
  await reachEnd();
  await screen.findByText('60+ chargés');
  const pages = asked.map((query) => Number(/page=(\d+)/.exec(query)?.[1]));
  // The client tries three times by itself.
  expect(pages).toEqual([1, 2, 2, 2, 2, 3]);
});

test('with the "2+" filter the pages go by until one has something to show', async () => {
  const asked = listen((path, answer) => {
    if (!path.startsWith('/api/books?')) return undefined;
    const copies_available_count = path.includes('page=4') ? 2 : 1;
    return changed(answer, (book) => ({ ...book, copies_available_count }));
  });
  await open({ genre: 'Tous' }, '034 00 000 03');
  await screen.findByText('20+ chargés');
  await press('Filtrer les livres avec 2+ exemplaires');
  await screen.findByText('20+ chargés');
  expect(asked).toHaveLength(4);
});

test('a link to a genre says so until another is chosen', async () => {
  const asked = listen();
  await open({ genre: 'Roman' });
  await screen.findByText('Filtré par : Roman');
  await press('Filtrer par Genre. Sélection actuelle : Roman.');
  await press('Policier');
  await screen.findByRole('button', { name: 'Filtrer par Genre. Sélection actuelle : Policier.' });
  expect(screen.queryByText(/^Filtré par/)).toBeNull();
  await waitFor(() => expect(asked.at(-1)).toContain('genre=Policier'));
});

test('without a network the first page comes from the phone, and nothing else does', async () => {
  const online = await open();
  await screen.findByText('20+ chargés');
  online.unmount();

  const first = await open();
  listen((path) => (path.startsWith('/api/books') ? offline() : undefined));
  first.unmount();
  const later = Date.now() + 25 * 3600_000;
  const clock = jest.spyOn(Date, 'now').mockReturnValue(later);
  await open();
  expect(await screen.findAllByText(/^Cache périmé/)).toHaveLength(2);
  screen.getByText('20 livre(s) trouvé(s)');
  clock.mockRestore();

  type('germinal');
  await screen.findByText('Vérifiez votre connexion.');
  expect(screen.queryByText(/^Aucun résultat/)).toBeNull();
});

test.each([
  ['refused', () => Promise.resolve(Response.json({ success: false }))],
  ['lost', offline],
])('a heart goes back when its request is %s', async (_name, reply) => {
  let isRefused = true;
  const sent: string[] = [];
  listen((path) => {
    if (!/^\/api\/books\/.+\/wishlist/.test(path)) return undefined;
    sent.push(path);
    return isRefused ? reply() : undefined;
  });
  await open({ initialSearch: 'Germinal' });
  await press('Ajouter Germinal à la wishlist');
  await screen.findByRole('button', { name: 'Retirer Germinal de la wishlist' });
  await screen.findByRole('button', { name: 'Ajouter Germinal à la wishlist' });
  expect(sent).toHaveLength(1);
  isRefused = false;
  await press('Ajouter Germinal à la wishlist');
  // Taken back before the answer: the service must hear of it too.
  await press('Retirer Germinal de la wishlist');
  await waitFor(() => expect(sent).toHaveLength(3));
});

test('a service that is asked too much is left alone for five seconds', async () => {
  let isBusy = true;
  const asked = listen((path) =>
    isBusy && path.startsWith('/api/books?')
      ? Promise.resolve(Response.json({ success: false, status: 429 }, { status: 429 }))
      : undefined,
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
  expect(asked).toHaveLength(1);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await screen.findByText('20+ chargés');
  expect(screen.queryByText(/^Réessai/)).toBeNull();
});

test('what the catalogue lacks is looked for outside, once, and can be wished for', async () => {
  const outside: string[] = [];
  listen((path) => {
    if (path.startsWith('/api/books/search-external')) outside.push(path);
    return undefined;
  });
  await open({ initialSearch: 'walden' });
  await screen.findByText('Trouvés en ligne (2)');
  await press('Ajouter « Walden » à ma wishlist');
  // Both are editions with one ISBN.
  await waitFor(() => expect(screen.getAllByText('Dans votre wishlist')).toHaveLength(2));
  expect(outside).toHaveLength(1);
  type('walden zzz');
  expect(screen.queryByText('Trouvés en ligne (2)')).toBeNull();
  await screen.findByText('Discuter dans les salons');
  screen.getByText('Aucun résultat pour « walden zzz »');
});
