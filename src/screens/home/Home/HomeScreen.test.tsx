import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { borrows } from '../../../api/borrows';
import { tellChanged, tellNews } from '../../../api/client/reloads';
import { follows, friends } from '../../../api/friends';
import { salons } from '../../../api/salons';
import { FieldScrollView } from '../../../components/pages/FieldScrollView';
import { FeatureFlagsProvider } from '../../../session/FeatureFlagsProvider';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { calendarDay } from '../../../utils/dates';
import { HOUR } from '../../../utils/durations';
import { pickDaily } from '../../../utils/pickDaily';
import { SECTION_INTROS } from '../greeting/dailyTexts';
import { HomeScreen } from './HomeScreen';

const open = (phone?: string) => openScreen('Home', HomeScreen, { phone });

const Tabs = createBottomTabNavigator();
const InTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Accueil" component={HomeScreen} options={{ headerShown: false }} />
  </Tabs.Navigator>
);

afterEach(() => jest.restoreAllMocks());

test('the greeting waits for what decides on it, and nothing is asked for twice', async () => {
  let answerAll = () => undefined as void;
  const isOpen = new Promise<void>((resolve) => (answerAll = resolve));
  const asked = interrupt((request, answer) =>
    request.endsWith('/me/goal') ? isOpen.then(answer) : undefined,
  );
  await openScreen('Home', InTabs);
  await screen.findByText(/étagère|nouvelles aventures/i);
  expect(screen.queryByText(/Miora/)).toBeNull();
  await act(async () => answerAll());
  await screen.findByText(/Miora/);
  await screen.findByText('On en parle dans les salons...');
  await screen.findByText('Binôme de la semaine');
  const home = asked.filter((request) => !/\/auth\/|feature-flags|notifications/.test(request));
  expect(home.filter((request, place) => home.indexOf(request) !== place)).toEqual([]);
  expect(asked).toEqual(
    expect.arrayContaining([
      'GET /api/books?sort=popular&limit=20&lat=-18.9068&lng=47.5262',
      'GET /api/reviews?limit=3&followed_first=1',
      'GET /api/borrows/mine?status=returned&limit=1',
      'GET /api/notifications?page=1&limit=3',
      'GET /api/corvane/trending?days=14&limit=5',
      'GET /api/social/wishlist-intersections?min=2',
      'GET /api/books?genre=Roman&limit=5',
      'GET /api/social/nearby-books?lat=-18.9068&lng=47.5262&radius=10&limit=10',
    ]),
  );

  const { length } = asked;
  const { refreshControl } = screen.UNSAFE_getByType(FieldScrollView).props;
  await act(async () => refreshControl!.props.onRefresh());
  await waitFor(() => {
    const again = asked.slice(length).join();
    for (const path of ['/auth/me', '?sort=popular', '/me/goal', '/me/feed', '/riddles/today']) {
      expect(again).toContain(path);
    }
  });

  // What changes on other pages shows here without a refresh.
  const refreshed = asked.length;
  await act(async () =>
    tellChanged('reviews', 'salons', 'challenges', 'notifications', 'riddle', 'copies'),
  );
  await waitFor(() => {
    const again = asked.slice(refreshed).join();
    for (const path of [
      '/reviews?limit=3',
      '/corvane/trending',
      '/friend-challenges/active',
      '/notifications?page',
      '/riddles/today',
      '/nearby-books',
    ]) {
      expect(again).toContain(path);
    }
  });

  // A second tap on the tab within 400 ms loads the page again.
  const whoAmI = () => asked.filter((request) => request === 'GET /api/auth/me').length;
  const before = whoAmI();
  const start = Date.now();
  const clock = jest.spyOn(Date, 'now');
  for (const time of [0, 500, 800, 1100]) {
    clock.mockReturnValue(start + time);
    fireEvent.press(screen.getByLabelText(/^Accueil/));
  }
  await waitFor(() => expect(whoAmI()).toBeGreaterThan(before));
  expect(whoAmI()).toBe(before + 1);
});

const some = expect.stringMatching(/./);
/** The demo's uuids begin with their record's kind. */
const [reviewId, salonId, memberId, bookId] = ['40', '5a', 'a0', 'b0'].map((kind) =>
  expect.stringMatching(new RegExp(`^${kind}`)),
);

test('each card leads to what it shows', async () => {
  const navigation = await open();
  await screen.findByText('On en parle dans les salons...');
  const ways: [button: string | RegExp, route: string, params?: object][] = [
    [/^Ouvrir mon profil/, 'Profile'],
    [/^Ouvrir le defi BOOK ZORANI/, 'RiddleGame'],
    [/^Livre du jour : ./, 'BookDetail', { bookUuid: bookId }],
    [/^Écrire à ./, 'Conversation', { userUuid: memberId }],
    [/^Voir les détails de ./, 'BookDetail', { bookUuid: bookId }],
    [/^Critique de ./, 'ReviewDetail', { reviewUuid: reviewId }],
    ['Voir le détail du défi Deux livres à deux', 'FriendChallengeDetail', { uuid: some }],
    ['Voir mes défis', 'FriendChallengeHistory'],
    [/, 2e contributeur$/, 'UserProfile', { userUuid: memberId }],
    [
      'Créer un salon de lecture pour Histoire de Madagascar',
      'CorvaneForm',
      { presetBookUuid: bookId, presetName: 'Salon : Histoire de Madagascar' },
    ],
    ['Voir tous les livres sur la carte', 'Map'],
    [/^Voir le livre .* près de chez vous$/, 'BookDetail', { bookUuid: bookId }],
    [/^Rejoindre la discussion dans ./, 'CorvaneRoom', { uuid: salonId, initialTab: 'polls' }],
    [/^Recommandation ./, 'BookDetail', { bookUuid: bookId }],
    ['Voir plus de recommandations', 'Recommendations'],
    [/^Activité de ./, 'BookDetail', { bookUuid: bookId }],
    ['Voir toutes les notifications', 'Notifications'],
    [/^Message tendance numéro 1 ./, 'CorvaneRoom', { uuid: salonId, name: some }],
    ['Voir tous les salons de discussion', 'Corvane'],
    [/^Voir mon bilan de lecture \d{4}$/, 'AnnualRecap', { year: expect.any(Number) }],
  ];
  for (const [name, route, params] of ways) {
    fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);
    await waitFor(() => expect(navigation.getCurrentRoute()).toMatchObject({ name: route }));
    if (params) expect(navigation.getCurrentRoute()?.params).toMatchObject(params);
    act(() => navigation.goBack());
  }
  fireEvent.press(screen.getByLabelText('Voter pour : De la poésie'));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'CorvaneRoom',
    params: { initialTab: 'polls' },
  });
  act(() => navigation.goBack());
  fireEvent.press(screen.getByRole('button', { name: 'Informations Tezi Varandel' }));
  await screen.findByText('Quelques chiffres clés');
});

test('a member without a name is greeted as a reader; without genres, they are asked for', async () => {
  interrupt((request, answer) => {
    if (request.endsWith('/recommendations')) return Response.json({ success: true, data: [] });
    return /auth\/(login|me)/.test(request)
      ? answer().then(
          async (own) =>
            new Response(
              (await own.text())
                .replace(/"name":"[^"]*"/, '"name":null')
                .replace(/"(preferred|top)_genres":\[[^\]]*\]/g, '"$1_genres":[]'),
            ),
        )
      : undefined;
  });
  await open();
  await screen.findByLabelText(/ lecteur\./);
  await screen.findByText('Dites-nous ce que vous aimez lire');
});

test('in the first days, a member is led to friends, contributors and salons', async () => {
  const navigation = await open('034 00 000 76');
  await screen.findByText('Bienvenue sur Tezi Varandel !');
  reads(`Complétez votre profil (localisation) | 1 | Ajoutez 2 amis qui lisent | Trouver des amis |
    2 | Suivez 1 contributeur | Découvrir | 3 | Rejoignez 1 salon Corvane | Voir les salons`);
  const { data = [] } = await salons.list({ limit: 1, offset: 0 });
  await act(async () => {
    await salons.join(data[0]!);
    await follows.add('a0000000-0000-4000-8000-000000000004');
    tellChanged('salons', 'friends');
  });
  await waitFor(() =>
    reads('Trouver des amis | Suivez 1 contributeur | Rejoignez 1 salon Corvane'),
  );

  await screen.findByText("Vos amis lecteurs n'ont rien partagé récemment");
  fireEvent.press(screen.getByRole('button', { name: 'Découvrir des membres' }));
  expect(navigation.getCurrentRoute()?.name).toBe('Friends');
});

test('a reading buddy without a name can be written to, also when the answer has no `success`', async () => {
  interrupt((request, answer) =>
    request.includes('buddy')
      ? answer().then(async (said) => {
          const { data } = await said.json();
          return Response.json({ data: { ...data, user_name: null } });
        })
      : undefined,
  );
  await open();
  await screen.findByText('Binôme de la semaine');
  screen.getByRole('button', { name: 'Écrire un message' });
});

test('offline the page says so, and offers to try again; no section stays empty without a word', async () => {
  let isCut = true;
  const asked = interrupt((request) =>
    isCut && !request.includes('/auth/')
      ? Promise.reject(new TypeError('Network request failed'))
      : undefined,
  );
  await open();
  await screen.findByText("Impossible de charger le fil d'actualité.");
  await screen.findByText('Erreur de chargement');
  await waitFor(() => expect(asked.join()).toContain('/me/feed'));
  const friendsHeading = pickDaily(SECTION_INTROS.friends, Date.now());
  await waitFor(() => expect(screen.queryByText(friendsHeading)).toBeNull());
  expect(screen.queryByText('Aucun livre disponible')).toBeNull();
  expect(screen.queryByText(/emprunts sont temporairement suspendus/)).toBeNull();
  isCut = false;
  fireEvent.press(screen.getByLabelText('Fermer le message'));
  await screen.findByText('Binôme de la semaine');
  await waitFor(() => expect(screen.queryByText('Erreur de chargement')).toBeNull());
});

test('a refused request takes away its own section only', async () => {
  interrupt((request) =>
    request.includes('sort=popular')
      ? Response.json({ success: false }, { status: 500 })
      : undefined,
  );
  await open();
  await screen.findByText('Erreur de chargement');
  await screen.findByText('Binôme de la semaine');
  expect(screen.queryByText("Impossible de charger le fil d'actualité.")).toBeNull();
});

test('a loan that has ended counts no more, without a return to the page', async () => {
  await open('034 00 000 03');
  await screen.findByText('2 / 3');
  const { data = [] } = await borrows.mine({ limit: 10 });
  await act(() => borrows.selfReturn(data.find(({ status }) => status === 'active')!.uuid));
  await screen.findByText('1 / 3');
});

test('what a friend does is no longer shown once the friendship has ended', async () => {
  await open('034 00 000 02');
  const shown = 'Activité de Miora Rasolofonirina';
  await screen.findAllByLabelText(shown);
  await act(() => friends.remove('a0000000-0000-4000-8000-000000000001'));
  await waitFor(() => expect(screen.queryByLabelText(shown)).toBeNull());
});

test('a friend gives a book back: what was opened about it stays, and leads to the catalogue', async () => {
  let isBack = false;
  interrupt((request) =>
    isBack && request.endsWith('/friends-reading-now')
      ? Response.json({ success: true, data: [] })
      : undefined,
  );
  const navigation = await open();
  fireEvent.press((await screen.findAllByLabelText(/^Voir ce que .* lit en ce moment$/))[0]!);
  isBack = true;
  await act(async () => tellNews('friend_accepted'));
  await waitFor(() => expect(screen.queryByText('Mes amis lisent')).toBeNull());
  screen.getByText(/^À rendre avant le \d\d\/\d\d\/\d{4}$/);
  const book = screen.getByRole('button', { name: /^Voir .* dans le catalogue$/ });
  const [, title] = /^Voir (.*) dans/.exec(book.props.accessibilityLabel)!;
  reads(`lit en ce moment | ${title}`);
  fireEvent.press(book);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Catalogue'));
  expect(navigation.getCurrentRoute()?.params).toEqual({ initialSearch: title, focusSearch: true });
});

test('without a position, nothing is said of the books nearby, and the profile asks for it', async () => {
  await open('034 00 000 11');
  await screen.findByRole('button', { name: 'Voir la carte des livres à proximité' });
  expect(screen.queryByText(/^Aucun livre disponible près/)).toBeNull();
  screen.getByRole('button', { name: /^Ouvrir mon profil — profil incomplet/ });
});

test('what the association has switched off is not shown, and paused loans are told of', async () => {
  const data = [
    { flagKey: 'borrows_paused', isEnabled: true },
    { flagKey: 'homescreen_author_spotlight', isEnabled: false },
  ];
  interrupt((request) =>
    request.endsWith('/feature-flags') ? Response.json({ success: true, data }) : undefined,
  );
  await openScreen('Home', () => (
    <FeatureFlagsProvider>
      <HomeScreen />
    </FeatureFlagsProvider>
  ));
  await screen.findByText(/emprunts sont temporairement suspendus/);
  await screen.findByText('On en parle dans les salons...');
  await screen.findByText('Défis de lecture individuelle');
  expect(screen.queryByText("AUTEUR À L'HONNEUR")).toBeNull();
});

test('the greeting speaks of the days in a row, then of the book that has just come back', async () => {
  let isBack = false;
  const anHourAgo = new Date(Date.now() - HOUR).toISOString();
  const answers = () => ({
    '/me/goal': null,
    '/me/streak': { current_streak_days: 7, longest_streak_days: 30 },
    'status=returned&limit=1': isBack
      ? [{ uuid: 'loan', returned_at: anHourAgo, book: { title: 'Nana' } }]
      : [],
  });
  interrupt((request) => {
    const answer = Object.entries(answers()).find(([path]) => request.endsWith(path));
    return answer && Response.json({ success: true, data: answer[1] });
  });
  await open();
  await screen.findByText(/^(?=.*Miora)(?=.*\b7\b)/);
  isBack = true;
  await act(async () => tellChanged('loans'));
  await screen.findByText(/^(?=.*Miora)(?=.*«\sNana\s»)/);
});

test('only members who have read today are told to come back tomorrow; the fifth book is a feast', async () => {
  let total = 0;
  const year = new Date().getFullYear();
  interrupt((request) => {
    if (request.endsWith('/me/goal')) {
      return Response.json({
        success: true,
        data: { year, target_books: 4, books_read: 4 + total },
      });
    }
    return request.endsWith('/activity-trend')
      ? Response.json({
          success: true,
          data: [
            { date: calendarDay(Date.now()), total },
            { date: '2025-12-26', total: 4 },
          ],
        })
      : undefined;
  });
  await open();
  await screen.findByText(/de série$/);
  expect(screen.queryByText(/^Revenez demain pour/)).toBeNull();
  total = 1;
  await act(async () => tellChanged('reading'));
  await screen.findByText(/^Cinq livres déjà/);
  await screen.findByText('Revenez demain pour prolonger votre série !');
  // The goal is reached, and the greeting says so.
  await screen.findByText(/^(?=.*Miora)(?=.*\b5 livres)/);
});
