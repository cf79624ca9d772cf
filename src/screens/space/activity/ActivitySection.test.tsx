import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { auth } from '../../../api/auth';
import { rememberMember } from '../../../api/client/lastMember';
import { tellChanged } from '../../../api/client/reloads';
import { events } from '../../../api/events';
import { reading } from '../../../api/reading';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { calendarDay, yearAt } from '../../../utils/dates';
import { DAY } from '../../../utils/durations';
import { ActivitySection } from './ActivitySection';

const GOAL = 'POST /api/users/me/goal';

const open = (hasPulled = false, phone?: string) =>
  openScreen('Profile', () => <ActivitySection shortcuts={[]} hasPulled={hasPulled} />, { phone });
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const press = (name: string | RegExp) => fireEvent.press(button(name));

/** Otherwise the phone forgets what it has noted, as for another member. */
async function haveUsedPhone() {
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await rememberMember(data!.user.uuid);
}

beforeEach(() => AsyncStorage.clear());
afterEach(() => jest.restoreAllMocks());

test('a refused goal changes nothing; a saved one is sent once and redraws the card', async () => {
  let isRefused = true;
  const refusal = { success: false, message: 'Objectif refusé.' };
  const asked = interrupt((request) =>
    isRefused && request === GOAL ? new Response(JSON.stringify(refusal)) : undefined,
  );
  await open();
  await screen.findByText(/\/ 40$/);
  press('Ajuster mon objectif de lecture');
  // The sheet begins with the card's goal.
  await screen.findByText(/^\d+ \/ 40 · /);
  press("Augmenter l'objectif");
  press("Enregistrer l'objectif");
  // The dialog hides from screen readers what lies beside it; the toast speaks for itself.
  await screen.findByText('Objectif refusé.', { includeHiddenElements: true });
  screen.getByText(/^\d+ \/ 41 · /);
  expect(await AsyncStorage.getItem('tezi-reading-goal-target')).toBeNull();
  isRefused = false;
  press('Objectif 100 livres');
  press("Enregistrer l'objectif");
  await screen.findByText(/^Objectif mis à jour : 100 livres · projection \d+ · à accélérer$/);
  await screen.findByText(/\/ 100$/);
  expect(asked.filter((request) => request === GOAL)).toHaveLength(2);
  press('Ajuster mon objectif de lecture');
  await screen.findByText('HISTORIQUE');
  press("Diminuer l'objectif");
  press("Enregistrer l'objectif");
  await screen.findByText(/^Objectif mis à jour : 99 livres/);
  press('Ajuster mon objectif de lecture');
  await screen.findByText('-1');
  reads('99 | -1');
  press("Augmenter l'objectif");
  press("Enregistrer l'objectif");
  await waitFor(() => expect(screen.queryByText('HISTORIQUE')).toBeNull());
  press('Ajuster mon objectif de lecture');
  await screen.findByText('+1');
  reads('100 | +1');

  // Chosen on another phone.
  press('Annuler');
  await waitFor(() => expect(screen.queryByText('livres cette année')).toBeNull());
  await act(() => reading.saveGoal(30, yearAt(Date.now())));
  await screen.findByText(/\/ 30$/);
  press('Ajuster mon objectif de lecture');
  await screen.findByText(/^\d+ \/ 30 · /);
  press('Objectif 36 livres');
  press('Annuler');
  await waitFor(() => expect(screen.queryByText('livres cette année')).toBeNull());
  screen.getByText(/\/ 30$/);
  press('Ajuster mon objectif de lecture');
  await screen.findByText(/^\d+ \/ 36 · /);
});

test("in January last year's goal is no goal for the new year: the last one chosen is proposed", async () => {
  await haveUsedPhone();
  await AsyncStorage.setItem('tezi-reading-goal-target', '199');
  interrupt((request) =>
    request === 'GET /api/users/me/goal'
      ? Response.json({
          success: true,
          data: {
            year: 2020,
            target_books: 40,
            books_read: 33,
            progress_pct: 82,
            projected_total: 36,
          },
        })
      : undefined,
  );
  const navigation = await open();
  await screen.findByText('33 / 40');
  screen.getByText('En retard — projection 36 livres');
  const card = 'Objectif 2020 : 33 sur 40 livres lus, 82 pour cent';
  press(card);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'AnnualRecap',
    params: { year: yearAt(Date.now()) },
  });
  act(() => navigation.goBack());
  press('Ajuster mon objectif de lecture');
  press("Augmenter l'objectif");
  press("Augmenter l'objectif");
  press("Enregistrer l'objectif");
  await waitFor(() =>
    expect(bodiesOf('POST')).toContainEqual({ target_books: 200, year: yearAt(Date.now()) }),
  );
});

test('an event that is over is none to come, however old the answer', async () => {
  const data = [{ uuid: 'e', title: 'Hier', date: '2020-01-01', my_registration: 'confirmed' }];
  let isRefused = true;
  interrupt((request) =>
    request.includes('/api/events')
      ? Response.json(isRefused ? { success: false, message: 'Revenez.' } : { success: true, data })
      : undefined,
  );
  const navigation = await open();
  fireEvent.press(await screen.findByRole('button', { name: 'Déplier Mes événements' }));
  await screen.findByText('Revenez.');
  expect(screen.queryByText(/inscrit à aucun/)).toBeNull();
  isRefused = false;
  press('Réessayer');
  await screen.findByText("Vous n'êtes inscrit à aucun événement à venir.");
  press('Voir les événements');
  expect(navigation.getCurrentRoute()?.name).toBe('Events');
});

test('an event of several days that has begun is today', async () => {
  const [date, date_end] = [-2, 1].map((days) => calendarDay(Date.now() + days * DAY));
  const place = { location: 'Parc', my_registration: 'confirmed' };
  const data = [{ uuid: 'e', title: 'Festival', date, date_end, ...place }];
  interrupt((request) =>
    request.includes('/api/events') ? Response.json({ success: true, data }) : undefined,
  );
  await open();
  fireEvent.press(await screen.findByRole('button', { name: 'Déplier Mes événements' }));
  await screen.findByText('Festival');
  reads("Festival | Parc | Aujourd'hui !");
});

test('the events that the member goes to, the next one first', async () => {
  const navigation = await open();
  fireEvent.press(await screen.findByRole('button', { name: 'Déplier Mes événements' }));
  await screen.findByRole('button', { name: /^Événement Lecture à deux voix.* — demain$/ });
  screen.getByRole('button', { name: /^Événement Club de lecture.* — dans 5 jours$/ });
  screen.getByRole('button', { name: /^Événement Visite d’une imprimerie.* — dans 20 jours$/ });
  const { data = [] } = await events.list({ status: 'upcoming', limit: 50 });
  const { uuid, title, location } = data.find((event) => event.title.startsWith('Club'))!;
  reads(`${title} | ${location} | Dans 5 jours`);
  press(/^Événement Club de lecture/);
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'EventDetail', params: { uuid } });
});

test('what friends did, once the page has been pulled', async () => {
  const navigation = await open(true);
  const all = await screen.findByRole('button', { name: "Voir tout le fil d'activité" });
  expect(screen.queryByText(/^Ajoutez des amis/)).toBeNull();
  expect(screen.queryByText(/Un ami|nouvelle activité/)).toBeNull();
  expect(screen.getAllByText(/^\d+ [a-zéû]+\.?$/)).toHaveLength(3);
  fireEvent.press(all);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
});

test('a new member reads where to begin', async () => {
  const navigation = await open(true, '034 00 000 76');
  await screen.findByText(/^Aucune activité cette année/);
  await screen.findByText(/^Aucun objectif défini/);
  screen.getByRole('button', {
    name: `Définir mon objectif de lecture pour ${yearAt(Date.now())}`,
  });
  await screen.findByText(/^Ajoutez des amis/);
  press('Ajouter des amis');
  expect(navigation.getCurrentRoute()?.name).toBe('Friends');
});

test('the figures of the day, the week and the year', async () => {
  const today = calendarDay(Date.now());
  const goal = {
    year: yearAt(Date.now()),
    target_books: 12,
    books_read: 8,
    progress_pct: 67,
    on_track: true,
    projected_total: 13,
  };
  const answers: [path: string, data: unknown][] = [
    ['/heatmap', { days: [{ date: today, pages: 1200, duration_ms: 0 }] }],
    [
      '/activity-trend',
      [
        { date: '1', total: 2, label: 'lun.' },
        { date: '2', total: 5, label: 'mar.' },
      ],
    ],
    ['/activity-summary', { booksBorrowed: 4, reviewsPublished: 3 }],
    ['/goal', goal],
    [
      '/recap/',
      {
        monthly_counts: [
          { month: 2, count: 1 },
          { month: 3, count: 0 },
          { month: 5, count: 8 },
        ],
      },
    ],
  ];
  interrupt((request) => {
    const [, data] = answers.find(([path]) => request.includes(path)) ?? [];
    return data ? Response.json({ success: true, data }) : undefined;
  });
  await open();
  await screen.findByLabelText('Votre année de lecture : 1200 pages sur 1 jour, environ 5 livres.');
  await screen.findByText('9 livres · 2 mois actifs');
  screen.getByText('Pic : mai');
  await screen.findByLabelText('Emprunts : 4');
  reads('lun. | mar. | 7 actions cette semaine');
  reads('4 | Emprunts | 3 | Revues | 0 | Badges | 7 | Actions');
  const { books_count, total_borrows, review_count, friends_count } = (await auth.me()).data!;
  reads(`${books_count} | Livres | ${total_borrows} | Emprunts |
    ${review_count} | Revues | ${friends_count} | Amis`);
  screen.getByText('Dans les bons délais — projection 13 livres');
  press('Ajuster mon objectif de lecture');
  await screen.findByText('livres cette année');
  reads(`8 / 12 · 67% | À accélérer | 10 projetés |
    Rythme nécessaire : 1 livre / semaine pour atteindre l'objectif.`);
  press('Fermer');
  await waitFor(() => expect(screen.queryByText('livres cette année')).toBeNull());
  Object.assign(goal, { books_read: 12, progress_pct: 100 });
  act(() => tellChanged('reading'));
  await screen.findByText(/Objectif atteint, bravo !$/);
  press('Ajuster mon objectif de lecture');
  await screen.findByText('Dans les temps');
  press('Fermer');
  const days = await screen.findByRole('adjustable');
  fireEvent(days, 'accessibilityAction', { nativeEvent: { actionName: 'activate' } });
  await screen.findByText(/ — 1200 pages lues\.$/);
});

test('what friends did, from a service that fills only the fields of the home page', async () => {
  const row = { type: 'book_returned', actor_name: 'Lova', created_at: '2026-03-05T09:00:00.000Z' };
  const data = ['Lova a rendu « Zadig »', 'a rendu « Candide »'].map((title) => ({
    ...row,
    uuid: title,
    title,
  }));
  interrupt((request) =>
    request.includes('/feed') ? Response.json({ success: true, data }) : undefined,
  );
  await open(true);
  await screen.findByText(/^Lova a rendu «.Zadig.»$/);
  screen.getByText(/^Lova a rendu «.Candide.»$/);
  expect(screen.getAllByText('5 mars')).toHaveLength(2);
});

test('without an answer, nothing is said of the year, the week or the goal', async () => {
  interrupt((request) =>
    /goal|trend|summary|recap|heatmap|streak/.test(request)
      ? Promise.reject(new TypeError('offline'))
      : undefined,
  );
  await open();
  await screen.findByText('mode hors-ligne');
  await waitFor(() => expect(screen.getAllByText(/^Pas de connexion réseau/)).toHaveLength(3));
  expect(screen.queryByText(/^Aucun objectif|^Aucune activité|\d pages$/)).toBeNull();
  expect(
    screen.queryByRole('button', { name: /pas de lecture|pages? lues?$|^Définir/ }),
  ).toBeNull();
  press('Ajuster mon objectif de lecture');
  await screen.findByText('livres cette année');
  expect(screen.queryByText(/projetés$/)).toBeNull();
});
