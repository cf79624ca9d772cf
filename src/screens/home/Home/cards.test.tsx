import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import type { User } from '../../../api/auth';
import type { Book } from '../../../api/books';
import type { Notification } from '../../../api/notifications';
import type { Review } from '../../../api/reviews';
import type { TrendingSalonMessage } from '../../../api/salons';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { icons } from '../../../testing/icons';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { DAY, HOUR } from '../../../utils/durations';
import { BookOfTheDay } from './BookOfTheDay';
import { FriendChallengeCard } from './FriendChallengeCard';
import { FriendsActivity } from './FriendsActivity';
import { GreetingCard } from './GreetingCard';
import { GroupedNotificationsCard } from './GroupedNotificationsCard';
import type { Suggestion } from './homeBooks';
import { HomePollCard } from './HomePollCard';
import { HomeReview } from './HomeReview';
import { MutualReadBanner } from './MutualReadBanner';
import { NearbyBooksScroll } from './NearbyBooksScroll';
import { PopularBooks } from './PopularBooks';
import { ReadingBuddyCard } from './ReadingBuddyCard';
import { RiddleCard } from './RiddleCard';
import { SocialOnboardingCard } from './SocialOnboardingCard';
import { StreakCard } from './StreakCard';
import { Suggestions } from './Suggestions';
import { TopContributorsCarousel } from './TopContributorsCarousel';
import { TrendingSalons } from './TrendingSalons';
import { WishlistIntersectionCard } from './WishlistIntersectionCard';

const ME = 'a0000000-0000-4000-8000-000000000001';
const hanta = { uuid: 'hanta', name: 'Hanta Rabe' };
const noOne = () => undefined;
const ago = (hours: number) => new Date(Date.now() - hours * HOUR).toISOString();
const joined = (days: number) => ({ created_at: ago(24 * days), friends_count: 1 }) as User;
const poll = { uuid: 'p', question: 'Qui ?', options: ['Lui', { text: 'Elle' }] };
const suggestions = { title: 'Pour vous', isLoading: false };
const INVITATION =
  'Dites-nous ce que vous aimez lire | On vous proposera des livres sur mesure, rien que pour vous. | Choisir';
const steps = { followedCount: 0, salonsCount: 0 };

/** Stands after each card, so that no text there goes unseen. */
const END = 'FIN';

/** What a member reads on each card, initials in place of portraits included. */
const CARDS: { card: ReactNode; text: string }[] = [
  {
    card: <RiddleCard riddle={{ id: 1 }} />,
    text: "BOOK ZORANI' | Nouveau defi du jour | Trouvez le livre mystere du jour | Jour 1/10 | Jouer",
  },
  {
    card: <RiddleCard riddle={{ id: 1, streak: 4 }} />,
    text: "BOOK ZORANI' | Nouveau defi du jour | Jour 4 du cycle — rejoignez le defi | Jour 4/10 | Jouer",
  },
  {
    card: <RiddleCard riddle={{ id: 1, attempts_count: 2, total_players: 3 }} />,
    text: "BOOK ZORANI' | 3 en jeu | 2/6 essais utilises | Un nouvel indice vous attend | Jour 1/10 | Reprendre",
  },
  {
    card: <RiddleCard riddle={{ id: 1, attempts_count: 2, day_in_cycle: 2, streak: 1 }} />,
    text: "BOOK ZORANI' | 2/6 essais utilises | Jour 2 du cycle | Jour 2/10 | Reprendre",
  },
  {
    card: (
      <RiddleCard
        riddle={{ id: 1, status: 'won', attempts_count: 3, day_in_cycle: 5, xp_awarded: 30 }}
      />
    ),
    text: "BOOK ZORANI' | Reussi en 3/6 | Jour 5/10. +30 XP gagnes. Rejouer demain | Jour 5/10 | Voir ma reponse",
  },
  {
    card: <RiddleCard riddle={{ id: 1, status: 'lost', xp_awarded: 5, book: { title: 'Nana' } }} />,
    text: "BOOK ZORANI' | Perdu — la reponse etait : Nana | +5 XP de participation. Rejouer demain | Jour 1/10 | Voir la reponse",
  },
  {
    card: <StreakCard activity={{ current_streak_days: 1 } as never} trend={[]} />,
    text: '🔥 | 1 jour de série',
  },
  {
    card: (
      <StreakCard
        activity={{ current_streak_days: 4, longest_streak_days: 12 } as never}
        trend={[]}
      />
    ),
    text: '🔥 | 4 jours de série | Record : 12j | Cette semaine : —',
  },
  {
    card: (
      <StreakCard
        activity={{ current_streak_days: 0, longest_streak_days: 9 } as never}
        trend={[]}
      />
    ),
    text: '',
  },
  {
    card: <GreetingCard user={{ active_borrows: 3, role: 'admin' } as User} facts={null} />,
    text: `Admin | Emprunts simultanés | 3 / 3 |
      Limite atteinte — retournez un livre avant d'en emprunter un nouveau. |
      Étagère bien garnie — pensez à rendre`,
  },
  {
    card: <GreetingCard user={{ active_borrows: 2 } as User} facts={null} />,
    text: '2 / 3 | Encore 1 place pour de nouvelles aventures',
  },
  {
    card: <GreetingCard user={{ active_borrows: 1 } as User} facts={null} />,
    text: '1 / 3 | Encore 2 places pour de nouvelles aventures',
  },
  {
    card: <GreetingCard user={{ borrow_limit: 5 } as User} facts={null} />,
    text: '0 / 5 | Votre étagère vous attend',
  },
  {
    card: <BookOfTheDay isLoading={false} book={{ book_uuid: 'b', title: 'Nana' } as never} />,
    text: 'Livre du jour | POUR VOUS... | Nana | Un choix de la communauté, disponible près de vous. | Découvrir',
  },
  {
    card: (
      <BookOfTheDay
        isLoading={false}
        book={{ book_uuid: 'b', title: 'Nana', author: 'Zola', reason: 'Un autre Zola.' } as never}
      />
    ),
    text: 'Nana | Zola | «\u00a0Un autre Zola.\u00a0» | Découvrir',
  },
  { card: <BookOfTheDay isLoading={false} book={null} />, text: '' },
  {
    card: <SocialOnboardingCard user={joined(6)} {...steps} />,
    text: "Bienvenue sur Tezi Varandel ! | 4 étapes pour tirer le meilleur de l'app : | ! | Complétez votre profil (localisation) | Compléter | 1 | Ajoutez 2 amis qui lisent | Trouver des amis | 2 | Suivez 1 contributeur | Découvrir | 3 | Rejoignez 1 salon Corvane | Voir les salons",
  },
  { card: <SocialOnboardingCard user={joined(8)} {...steps} />, text: '' },
  {
    card: (
      <SocialOnboardingCard
        user={{ ...joined(6), friends_count: 2, latitude: -18.9, longitude: 47.5 }}
        followedCount={1}
        salonsCount={1}
      />
    ),
    text: '',
  },
  {
    card: (
      <MutualReadBanner
        item={{
          friend_user_uuid: 'hanta',
          friend_user_name: 'Hanta',
          book_uuid: 'b',
          book_title: 'Nana',
        }}
      />
    ),
    text: 'Lecture partagée | Vous et Hanta lisez «\u00a0Nana\u00a0» en ce moment. | Discuter de ce livre',
  },
  {
    card: <ReadingBuddyCard buddy={{ user_uuid: 'hanta', user_name: 'Hanta Rabe' }} />,
    text: 'Binôme de la semaine | H | Hanta Rabe | Partagez vos goûts de lecture. | Écrire à Hanta',
  },
  {
    card: (
      <ReadingBuddyCard
        buddy={{
          user_uuid: 'soa',
          user_name: 'Soa',
          suggestion: { uuid: 'b', title: 'Nana' },
        }}
      />
    ),
    text: 'Soa | A lu «\u00a0Nana\u00a0» — pourquoi pas vous ? | Écrire à Soa',
  },
  {
    card: <PopularBooks books={[]} isLoading={false} hasFailed={false} onRetry={noOne} />,
    text: 'Aucun livre disponible | Revenez bientôt.',
  },
  {
    card: (
      <PopularBooks
        books={[
          { uuid: 'c', title: 'Germinal', queue_count: 1, wishlist_count: 3 } as unknown as Book,
        ]}
        isLoading={false}
        hasFailed={false}
        onRetry={noOne}
      />
    ),
    text: '1 | 1 en file | 3 likes',
  },
  {
    card: (
      <PopularBooks
        books={[{ uuid: 'b', title: 'Nana', queue_count: 2, wishlist_count: 1 } as unknown as Book]}
        isLoading={false}
        hasFailed={false}
        onRetry={noOne}
      />
    ),
    text: '1 | 2 en files | 1 like',
  },
  {
    card: (
      <HomeReview
        isFollowed
        review={
          {
            uuid: 'r',
            author_uuid: 'hanta',
            author_name: 'Hanta',
            author_role: 'contributor',
            ext_title: 'Nana',
            ext_author: 'Zola',
            body: 'À lire.',
            likes_count: 2,
            created_at: ago(29),
          } as Review
        }
      />
    ),
    text: 'H | Hanta | Suivi | Nana — Zola | Sans titre | À lire. | il y a 1 j | 2 | 0 | NEW',
  },
  {
    card: (
      <HomeReview
        isFollowed={false}
        review={
          {
            uuid: 's',
            book_title: 'Germinal',
            book_author: 'Zola',
            title: 'Sombre',
            body: 'À relire.',
            comments_count: 3,
            created_at: ago(50),
          } as Review
        }
      />
    ),
    text: 'A | Anonyme | Germinal — Zola | Sombre | À relire. | il y a 2 j | 0 | 3',
  },
  {
    card: <FriendChallengeCard challenges={[]} />,
    text: 'Défi entre amis | Lancez un défi de lecture | Invitez 1 à 3 amis, fixez un objectif de livres ce mois-ci. | Créer un défi',
  },
  {
    card: (
      <FriendChallengeCard
        challenges={[
          {
            uuid: 'c',
            name: 'À deux',
            month: '2026-06-01',
            target_count: 2,
            genre_filter: 'Roman',
            participants: [
              { ...hanta, progress: 9 },
              { uuid: ME, name: 'Miora', progress: 3 },
            ],
          } as never,
        ]}
      />
    ),
    text: 'Défi entre amis | Juin | À deux | Genre : Roman | 3 / 2 livres | Avec : | H | M | Voir le défi',
  },
  {
    card: (
      <FriendChallengeCard
        challenges={[
          {
            uuid: 'd',
            name: 'Quatre',
            month: '2026-10-01',
            target_count: 4,
            participants: [
              { ...hanta, progress: 3 },
              { uuid: ME, name: 'Miora', progress: 1 },
            ],
          } as never,
        ]}
      />
    ),
    text: 'Octobre | Quatre | 1 / 4 livres | Avec : | H | M | Voir le défi',
  },
  {
    card: (
      <TopContributorsCarousel
        contributors={[
          { ...hanta, contribution_score: 0 },
          { uuid: 'soa', name: 'Soa' },
        ]}
      />
    ),
    text: 'Contributeurs de la semaine | H | Hanta Rabe | 0 pts | 1 | S | Soa | 2',
  },
  {
    card: (
      <WishlistIntersectionCard
        items={[
          {
            book_uuid: 'b',
            book_title: 'Nana',
            book_author: 'Zola',
            friend_count: 5,
            friends: ['A', 'B', 'C', 'D'].map((name) => ({ uuid: name, name })),
          },
          {
            book_uuid: 'c',
            book_title: 'Germinal',
            friend_count: 3,
            friends: ['E', 'F', 'G'].map((name) => ({ uuid: name, name })),
          },
        ]}
      />
    ),
    text: 'Envies partagées | Nana | Zola | A | B | C | +2 | Créer un salon | Germinal | E | F | G | Créer un salon',
  },
  {
    card: (
      <NearbyBooksScroll
        isLoading={false}
        books={[
          { uuid: 'a', title: 'Nana', distance_km: 1.26, owner_name: 'Hanta Rabe' },
          { uuid: 'b', title: 'Germinal', author: 'Zola' },
        ]}
      />
    ),
    text: 'Près de chez vous | Voir sur la carte | 1.3 km | Nana | chez Hanta | Proche | Germinal | Zola',
  },
  {
    card: <NearbyBooksScroll isLoading={false} books={[]} />,
    text: 'Près de chez vous | Aucun livre disponible près de vous pour le moment. | Voir sur la carte',
  },
  {
    card: <HomePollCard poll={{ ...poll, salon_uuid: 's', salon_name: 'Polars', my_votes: [1] }} />,
    text: 'Sondage du jour | Polars | Qui ? | Lui | Elle | Merci ! Voir les résultats dans le salon. | Rejoindre la discussion',
  },
  { card: <Suggestions {...suggestions} hasGenres={false} books={[]} />, text: INVITATION },
  { card: <Suggestions {...suggestions} hasGenres books={[]} />, text: '' },
  {
    card: (
      <Suggestions
        {...suggestions}
        hasGenres
        books={
          [
            { book_uuid: 'b', title: 'Nana', strategy: 'same_author', reason: 'Un autre Zola.' },
            { book_uuid: 'c', title: 'Candide', author: 'Voltaire', strategy: 'cold_start' },
          ] as Suggestion[]
        }
      />
    ),
    text: `Pour vous | Nana | Même auteur | Un autre Zola. | Candide | Voltaire | Tendance |
      Voir plus de recommandations`,
  },
  { card: <HomePollCard poll={poll} />, text: 'Sondage du jour | Qui ? | Lui | Elle' },
  {
    card: <HomePollCard poll={{ ...poll, is_multiple: true, my_votes: [0] }} />,
    text: 'Qui ? | Lui | Elle | Merci ! Voir les résultats dans le salon.',
  },
  {
    card: (
      <GroupedNotificationsCard
        notifications={
          [
            { type: 'friend_request' },
            { type: 'follow_new' },
            { type: 'corvane_invite' },
            { type: 'book_available' },
            { type: 'event_reminder' },
            { type: 'corvane_poll' },
            { type: 'message' },
            { type: 'system' },
          ] as Notification[]
        }
      />
    ),
    text: `Vos notifications | 2 activité sociale | 1 salons corvane | 1 vos livres |
      1 événements | 1 sondages | 2 autres`,
  },
  {
    card: (
      <TrendingSalons
        messages={
          [
            {
              message_uuid: 'm',
              salon_name: 'Polars',
              salon_theme: 'Noir',
              author_name: 'Hanta',
              content: 'Bravo !',
              reaction_count: 4,
              created_at: ago(31),
            },
            {
              message_uuid: 'n',
              content: 'Encore !',
              reply_count: 2,
              created_at: ago(3),
            },
            { message_uuid: 'o', salon_name: 'Contes', content: 'Ah !', created_at: ago(50) },
            { message_uuid: 'p', salon_name: 'Poésie', content: 'Oh !', created_at: ago(50) },
          ] as TrendingSalonMessage[]
        }
      />
    ),
    text: `On en parle dans les salons... | Les messages qui font réagir en ce moment |
      #1 | Polars · Noir | Bravo ! | H | Hanta · Il y a 1j | 4 | 0 |
      #2 | Salon | Encore ! | A | Anonyme · Il y a 3h | 0 | 2 | NEW |
      #3 | Contes | Ah ! | A | Anonyme · Il y a 2j | 0 | 0 |
      Poésie | Oh ! | A | Anonyme · Il y a 2j | 0 | 0 | Voir tous les salons`,
  },
];

afterEach(() => jest.restoreAllMocks());

/** Buttons of cards that the demo's first member does not have. */
const WAYS: [button: string, route: string, params?: object][] = [
  ['Compléter', 'Profile'],
  ['Trouver des amis', 'Friends'],
  ['Voir les salons', 'Corvane'],
  ['Choisir mes genres préférés', 'Profile'],
  ['Créer un défi entre amis', 'FriendChallengeCreate'],
  ['Lancer une conversation avec Hanta', 'Conversation', { userUuid: 'hanta' }],
  ['Avatar de Hanta — Voir le profil', 'UserProfile', { userUuid: 'hanta' }],
  ['Découvrir', 'TopContributors'],
];

test('each card says where the member stands, and leads on', async () => {
  const navigation = await openScreen('Home', () =>
    CARDS.map(({ card, text }, place) => (
      <View key={place} testID="card">
        {card}
        {text !== '' && <Text>{END}</Text>}
      </View>
    )),
  );
  const cards = await screen.findAllByTestId('card');
  for (const [place, { text }] of CARDS.entries()) {
    if (text) reads(`${text} | ${END}`, cards[place]);
    else expect(cards[place]).toBeEmptyElement();
  }
  // A poll without a salon leads nowhere.
  expect(screen.getAllByText('Rejoindre la discussion')).toHaveLength(1);
  const votes = screen.getAllByRole('radio', { name: 'Voter pour : Elle' });
  expect(votes[0]).toBeChecked();
  expect(votes[0]).toBeDisabled();
  expect(votes.at(-1)).toBeEnabled();
  const reviews = screen.UNSAFE_getAllByType(HomeReview);
  // Contributors have a mark.
  expect(reviews.map((card) => icons(card).includes('award'))).toEqual([true, false]);
  const bars = screen.UNSAFE_getAllByType(ProgressBar);
  expect(bars.map(({ props }) => props.percent)).toEqual([100, 25]);
  screen.getByLabelText('Rang 2');
  screen.getByLabelText('Série de 4 jours de lecture consécutifs');
  for (const [name, route, params = {}] of WAYS) {
    fireEvent.press(screen.getAllByRole('button', { name })[0]!);
    await waitFor(() => expect(navigation.getCurrentRoute()).toMatchObject({ name: route }));
    expect(navigation.getCurrentRoute()?.params ?? {}).toMatchObject(params);
    act(() => navigation.goBack());
  }
  fireEvent.press(screen.getByLabelText("Qu'est-ce que Même auteur ?"));
  await screen.findByText(/^Vous avez déjà lu un livre d'un auteur \? /);
});

test("friends' activity stands under its day, and opens what it is about", async () => {
  const feed = [0, 1, 6, 7].map((days) => ({
    uuid: String(days),
    type: 'review_published',
    title: `Avis ${days}`,
    actor_name: `Ami ${days}`,
    actor_uuid: `friend-${days}`,
    ref_type: 'reviews',
    ref_uuid: `review-${days}`,
    created_at: new Date(Date.now() - days * DAY).toISOString(),
  }));

  interrupt((request) =>
    request.includes('/me/feed') ? Response.json({ success: true, data: feed }) : undefined,
  );
  const navigation = await openScreen('Home', () => <FriendsActivity title="Amis" />);
  await screen.findByText('Plus ancien');
  reads("Aujourd'hui | A | Avis 0 | Ami 0 · ");
  reads('Hier | A | Avis 1 | Ami 1 · ');
  reads('Cette semaine | A | Avis 6 | Ami 6 · ');
  reads('Plus ancien | A | Avis 7 | Ami 7 · ');
  fireEvent.press(screen.getByRole('button', { name: 'Activité de Ami 6' }));
  expect(navigation.getCurrentRoute()?.params).toEqual({ reviewUuid: 'review-6' });
  act(() => navigation.goBack());
  fireEvent.press(screen.getByRole('button', { name: /^Avatar de Ami 7/ }));
  expect(navigation.getCurrentRoute()?.params).toEqual({ userUuid: 'friend-7' });
});
