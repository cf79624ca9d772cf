import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList, RefreshControl } from 'react-native';

import type { Book } from '../../../api/books';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { LIST, card, listed, offline, open, press, reachEnd, type } from './testHelpers';

const mockPlace: { coords: object | Promise<object> | null } = { coords: null };
jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: async () => ({ granted: mockPlace.coords !== null }),
  getCurrentPositionAsync: async () => ({ coords: await mockPlace.coords }),
}));

/** What gets no answer is sent three times. */
const PATIENT = { timeout: 5000 };
const isToggle = (request: string) => request.startsWith('POST /api/books/');

afterEach(() => {
  mockPlace.coords = null;
  jest.restoreAllMocks();
});

test('what the cards and the summary tell, and where they lead', async () => {
  const daysAgo = (days: number) => new Date(Date.now() - days * 24 * 3600_000).toISOString();
  const candide: Partial<Book> = {
    uuid: 'b1',
    title: 'Candide',
    subtitle: "L'Optimisme",
    author: 'Voltaire',
    description: 'Un conte.',
    genre: 'Classique',
    published_year: 1759,
    publisher: 'Cramer',
    pages: 96,
    language: 'Français',
    isbn10: '2070360024',
    tags: ['conte'],
    created_at: daysAgo(3),
    copies_available_count: 1,
    is_borrowed: 1,
    rating: 4,
    review_count: 1,
    wishlist_count: 3,
    distance: '0,8 km',
    distance_label: 'Isoraka',
  };
  const others: Partial<Book>[] = [
    {
      uuid: 'b2',
      title: 'Zadig',
      created_at: daysAgo(5),
      is_borrowed: 1,
      reviews_count: 2,
      distance: '2 km',
    },
    { uuid: 'b3', title: 'Fables', withdrawal_status: 'damaged', description: 'Des bêtes.' },
    { uuid: 'b4', title: 'Le Cid', withdrawal_status: 'lost' },
    { uuid: 'b5', title: 'Phèdre', withdrawal_status: 'archived' },
  ];
  interrupt((request) => {
    if (request.startsWith(LIST)) {
      return Response.json({ success: true, data: [candide, ...others] });
    }
    return request === 'GET /api/books/stats'
      ? Response.json({ success: true, data: { total: 3, available: 0 } })
      : undefined;
  });
  const navigation = await open();
  const leadsTo = async (name: string, route: string, params: object) => {
    await press(name);
    await waitFor(() =>
      expect(navigation.getCurrentRoute()).toMatchObject({ name: route, params }),
    );
    act(() => navigation.goBack());
  };
  const isCard = async (name: string, text: string) =>
    reads(text, await screen.findByRole('button', { name }));
  await isCard(
    'Candide par Voltaire. Disponible. Ajouté récemment au catalogue.',
    'NEW | Candide | Voltaire | Disponible | Isoraka · 0,8 km | 4.0 | 1 revue | 3',
  );
  await isCard('Zadig. Emprunté.', 'Zadig | Emprunté | 2 km | 2 revues | 0');
  await isCard('Fables. Abîmé.', 'Fables | Abîmé | 0 revue | 0');
  await isCard('Le Cid. Perdu.', 'Le Cid | Perdu');
  await isCard('Phèdre. Retiré.', 'Phèdre | Retiré');
  expect(screen.queryByRole('button', { name: 'Retour au tableau de bord' })).toBeNull();
  expect(screen.queryByRole('button', { name: /2\+ exemplaires/ })).toBeNull();
  await screen.findByText('3 total  •  0 disponibles  •  — empruntés');

  await press('Voir le résumé de Candide');
  await screen.findByText('Un conte.');
  reads(`Candide | L'Optimisme | Voltaire | Disponible | Classique | 1759 |
    Éditeur | Cramer | Pages | 96 | Langue | Français | ISBN | 2070360024 |
    Résumé | Un conte. | Tags | conte`);
  await leadsTo('Voir la fiche complète de Candide', 'BookDetail', { bookUuid: 'b1' });
  await leadsTo('Zadig. Emprunté.', 'BookDetail', { bookUuid: 'b2', adminMode: false });
  await press('Voir le résumé de Fables');
  await screen.findByText('Des bêtes.');
  reads('Fables | Abîmé | Résumé | Des bêtes. | Voir la fiche complète');
  await leadsTo('Voir la fiche complète de Fables', 'BookDetail', { bookUuid: 'b3' });

  act(() => navigation.setParams({ mode: 'review' }));
  await screen.findByText('Sélectionnez un livre à critiquer');
  await leadsTo('Voir les détails de Zadig', 'BookDetail', { bookUuid: 'b2' });
  await leadsTo('Zadig. Emprunté.', 'BookReview', { book: { uuid: 'b2' } });

  const search = 'Rechercher un livre ou un auteur';
  await press('Masquer la recherche et les filtres');
  expect(screen.queryByLabelText(search)).toBeNull();
  await press('Afficher la recherche et les filtres');
  screen.getByLabelText(search);
  await press('Masquer la recherche et les filtres');
  act(() => navigation.setParams({ focusSearch: true }));
  screen.getByLabelText(search);
});

test('the position brings distances, and every page of their order is asked for with it', async () => {
  mockPlace.coords = { latitude: -18.91, longitude: 47.52 };
  const asked = interrupt();
  await open();
  await screen.findAllByText(/^Isoraka · /);
  await press('Filtrer par Trier. Sélection actuelle : Récent.');
  await press('Distance');
  await screen.findByText('20+ chargés');
  await reachEnd();
  await screen.findByText('40+ chargés');
  expect(listed(asked, 'sort')).toEqual(['recent', 'recent', 'distance', 'distance']);
  expect(listed(asked, 'lat')).toEqual([null, '-18.91', '-18.91', '-18.91']);
});

test('a position that is found late brings distances to every page that is there', async () => {
  let find: () => void = () => undefined;
  const coords = new Promise((resolve) => {
    find = () => resolve({ latitude: -18.91, longitude: 47.52 });
  });
  mockPlace.coords = coords;
  const asked = interrupt();
  await open();
  await screen.findByText('20+ chargés');
  await reachEnd();
  await screen.findByText('40+ chargés');
  await act(async () => find());
  await waitFor(() => expect(listed(asked, 'lat')).toEqual([null, null, '-18.91', '-18.91']));
  expect(listed(asked, 'page')).toEqual(['1', '2', '1', '2']);
  screen.getByText('40+ chargés');
});

test('a pulled row starts again at once, and stays when its books come', async () => {
  const toStart = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  await open();
  const row = await waitFor(() => screen.UNSAFE_getByType(FlatList).instance as unknown);
  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await waitFor(() => expect(screen.UNSAFE_getByType(RefreshControl).props.refreshing).toBe(false));
  expect(toStart).toHaveBeenCalledTimes(1);
  expect(screen.UNSAFE_getByType(FlatList).instance).toBe(row);
});

test('a link to a genre says so until another is chosen', async () => {
  const asked = interrupt();
  await open({ genre: 'Roman' });
  await screen.findByText('Filtré par : Roman');
  await press('Filtrer par Genre. Sélection actuelle : Roman.');
  await screen.findByRole('button', { name: 'Roman — sélectionné' });
  await press('Policier');
  await screen.findByRole('button', { name: 'Filtrer par Genre. Sélection actuelle : Policier.' });
  expect(screen.queryByText(/^Filtré par/)).toBeNull();
  await press('Langue. Toutes.');
  await press('Malgache');
  expect(await screen.findByRole('button', { name: /: Malgache\.$/ })).toHaveTextContent('MG');
  await waitFor(() => expect(listed(asked, 'genre')).toEqual(['Roman', 'Policier', 'Policier']));
  expect(listed(asked, 'language')).toEqual([null, null, 'Malgache']);
  await screen.findByText('Aucun livre trouvé');
  await press('Explorer tous les livres');
  await screen.findByText('20+ chargés');
});

test('a link shows what it leads to, whatever was searched for before', async () => {
  const navigation = await open();
  await press(/^Filtrer par Genre/);
  await press('Policier');
  await press(/^Filtrer par Trier/);
  await press('AZ');
  act(() => navigation.navigate('Catalogue', { initialSearch: 'Les Misérables' }));
  await card('Les Misérables');
  // The order hides nothing, and stays.
  await press(/^Filtrer par Trier.* AZ\.$/);
  await press('Récent');
  act(() => navigation.navigate('Catalogue', { genre: 'Policier' }));
  await screen.findByText('Filtré par : Policier');
  await card("L'Affaire Lerouge");
  await press('Retirer le filtre genre Policier');
  await screen.findByText('20+ chargés');
  // The same link works again, also with the languages open and once the pause after typing is over.
  await press('Langue. Toutes.');
  await new Promise((resolve) => setTimeout(resolve, 400));
  act(() => navigation.navigate('Catalogue', { genre: 'Policier' }));
  await screen.findByText('Filtré par : Policier');
  act(() => navigation.navigate('Catalogue', { filter: 'mine' }));
  await waitFor(() => expect(screen.queryByText('Filtré par : Policier')).toBeNull());

  // The head office has a dozen titles, of which only one is among the latest twenty of the catalogue.
  act(() => navigation.navigate('Catalogue', { filter: 'org' }));
  await screen.findByText('Livres au siège Tezi Varandel');
  await screen.findByText(/^\d\d livre\(s\) trouvé\(s\)$/);

  type('no such book');
  act(() => navigation.navigate('Catalogue', { subTab: 'wishlist' }));
  await press("Livres marqués d'un cœur");
  await card('Les Misérables');
  await press('Afficher tout le catalogue');
  await screen.findByText('20+ chargés');
});

test("the member's own books come all at once, are searched here, and lead back to the whole catalogue", async () => {
  const asked = interrupt((request) => {
    const [, page] = /^GET .*\/mine\?page=(\d)/.exec(request) ?? [];
    if (!page) return undefined;
    const all: Partial<Book>[] = [
      { uuid: 'b1', title: 'Nour', author: 'Émile Aza', created_at: '2026-01-01', borrow_count: 2 },
      { uuid: 'b2', title: 'Angano', author: 'Émile Aza', created_at: '2026-01-02' },
      {
        uuid: 'b3',
        title: 'Bel-Ami',
        author: 'Guy de Maupassant',
        language: 'Français',
        rating: 4,
      },
    ];
    const data = all.slice(Number(page) - 1, Number(page));
    return Response.json({ success: true, data });
  });
  const titles = () =>
    screen.getAllByRole('button', { name: / par .*Disponible/ }).map(({ props }) => {
      const [title] = String(props.accessibilityLabel).split(' par ');
      return title;
    });
  const navigation = await open({ filter: 'mine', subTab: 'wishlist' });
  await screen.findByRole('button', { name: "Livres marqués d'un cœur" });
  fireEvent.press(screen.getByRole('tab', { name: 'Liste' }));
  await screen.findByText('3 livre(s) trouvé(s)');
  expect(titles()).toEqual(['Angano', 'Nour', 'Bel-Ami']);
  for (const [sort, order] of [
    ['Mieux noté', ['Bel-Ami', 'Angano', 'Nour']],
    ['AZ', ['Angano', 'Bel-Ami', 'Nour']],
    ['Récent', ['Angano', 'Nour', 'Bel-Ami']],
  ] as const) {
    await press(/^Filtrer par Trier/);
    await press(sort);
    await waitFor(() => expect(titles()).toEqual(order));
  }
  type(' emile  aza');
  await screen.findByText('2 livre(s) trouvé(s)');
  await press('Filtrer par Trier. Sélection actuelle : Récent.');
  await press('Populaire');
  await waitFor(() => expect(titles()).toEqual(['Nour', 'Angano']));
  await press('Effacer la recherche');
  await press('Langue. Toutes.');
  await press('Français');
  await waitFor(() => expect(titles()).toEqual(['Bel-Ami']));
  expect(listed(asked, 'page')).toEqual([]);
  screen.getByText('Livres que vous détenez');
  type('madame bovary');
  await screen.findByText(/^Aucun résultat/);
  await press('Afficher tout le catalogue');
  await card('Madame Bovary');
  expect(screen.queryByText('Livres que vous détenez')).toBeNull();

  act(() => navigation.navigate('Catalogue', { filter: 'mine', subTab: 'wishlist' }));
  await press(/^Rechercher à nouveau « Anna Karénine »/);
  expect(screen.queryByText('Livres que vous détenez')).toBeNull();
  screen.getByDisplayValue('tolstoi');
  fireEvent.press(screen.getByRole('tab', { name: 'Carte' }));
  await screen.findByRole('button', { name: 'Afficher la légende' });
});

test("a super-administrator's own books include those at the head office that nobody holds", async () => {
  const navigation = await open({ filter: 'mine', subTab: 'list' }, '034 00 000 06');
  await screen.findByText('11 livre(s) trouvé(s)');
  fireEvent.press(screen.getAllByRole('button', { name: / par .*Disponible/ })[0]!);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'BookDetail',
      params: { adminMode: true },
    }),
  );
  act(() => navigation.goBack());
  await press('Retour au tableau de bord');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});

test.each<[string, () => Promise<Response>]>([
  ['refused', () => Promise.resolve(Response.json({ success: false }))],
  ['lost', offline],
])('a heart goes back when its request is %s', async (_name, reply) => {
  let isRefused = true;
  const asked = interrupt((request) => (isRefused && isToggle(request) ? reply() : undefined));
  await open({ initialSearch: 'Germinal' });
  await press('Ajouter Germinal à la wishlist');
  await screen.findByRole('button', { name: 'Retirer Germinal de la wishlist' });
  await screen.findByRole('button', { name: 'Ajouter Germinal à la wishlist' }, PATIENT);
  const { length } = asked;
  isRefused = false;
  await press('Ajouter Germinal à la wishlist');
  // Taken back before the answer: the service must hear of it too.
  await press('Retirer Germinal de la wishlist');
  await waitFor(() => expect(asked.slice(length).filter(isToggle)).toHaveLength(2));
});

test('while the wishes are not known, a heart shows what the list of books says', async () => {
  interrupt((request) => (request === 'GET /api/books/wishlist' ? offline() : undefined));
  await open({ initialSearch: 'Les Misérables' });
  await screen.findByRole('button', { name: 'Retirer Les Misérables de la wishlist' });
});

test('a heart stays when only the answer was lost', async () => {
  const asked = interrupt((request, answer) =>
    isToggle(request) ? answer().then(offline) : undefined,
  );
  await open({ initialSearch: 'Germinal' });
  await press('Ajouter Germinal à la wishlist');
  const looks = () => asked.filter((request) => request.startsWith('GET /api/books/b0'));
  await waitFor(() => expect(looks()).toHaveLength(1));
  await screen.findByRole('button', { name: 'Retirer Germinal de la wishlist' });
  expect(asked.filter(isToggle)).toHaveLength(1);
});

test('what the catalogue lacks is looked for outside, once, and can be wished for', async () => {
  let [isCut, isRefused] = [false, false];
  const asked = interrupt((request) => {
    if (isCut && request.includes('/search-external')) return offline();
    return isRefused && request.startsWith('POST')
      ? Response.json({ success: false, message: 'Wishlist pleine.' })
      : undefined;
  });
  const navigation = await open({ initialSearch: 'walden' });
  await screen.findByText('Trouvés en ligne (2)');
  reads(`Walden ou la vie dans les bois | Henry David Thoreau | 1854-08-09 · Ticknor and Fields |
    Google Books | Un homme construit sa cabane au bord d'un étang et compte ce dont il a vraiment besoin. |
    Ajouter à ma wishlist`);
  reads('Walden | Henry David Thoreau | 1854 | Open Library | Ajouter à ma wishlist');
  isRefused = true;
  await press('Ajouter « Walden » à ma wishlist');
  await screen.findByText('Wishlist pleine.');
  isRefused = false;
  await press('Ajouter « Walden » à ma wishlist');
  // Both are editions with one ISBN.
  await waitFor(() => expect(screen.getAllByText('Dans votre wishlist')).toHaveLength(2));
  expect(bodiesOf('POST').at(-1)).toEqual({
    query: 'walden',
    title: 'Walden',
    author: 'Henry David Thoreau',
    isbn: '9782999800014',
    publishedDate: '1854',
    source: 'open_library',
  });
  expect(asked.filter((request) => request.includes('/search-external'))).toHaveLength(1);
  type('germinal');
  await card('Germinal');
  type('walden');
  await press('Ajouter « Walden » à ma wishlist');
  await screen.findByText('Ce livre est déjà dans votre wishlist');
  await waitFor(() => expect(screen.getAllByText('Dans votre wishlist')).toHaveLength(2));
  isCut = true;
  type('walden zz');
  await screen.findByText(/^Pas de connexion/);
  expect(screen.queryByText(/^Aucun résultat trouvé non plus/)).toBeNull();
  isCut = false;
  await press('Réessayer');
  await screen.findByText(/^Aucun résultat trouvé non plus/);
  // Keyboards put a blank after a word that they propose.
  type('walden zzz ');
  expect(screen.queryByText('Trouvés en ligne (2)')).toBeNull();
  await press('Discuter de ce livre dans les salons Corvane');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Community'));
  act(() => navigation.goBack());
  screen.getByText('Aucun résultat pour « walden zzz »');
  await press('Effacer les filtres');
  await screen.findByText('20+ chargés');
});
