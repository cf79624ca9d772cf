import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { BackHandler, FlatList } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { TesterTimelineScreen } from './TesterTimelineScreen';

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test('a tester is found, and each one opens on their own events alone', async () => {
  const timeline = (label: string) =>
    Response.json({
      success: true,
      data: {
        user: {
          name: 'Testeur',
          role: 'contributor',
          email: 'testeur@example.org',
          phone: '034 00 000 91',
          created_at: '2026-03-05T22:30:00Z',
        },
        events: [
          {
            type: 'BORROW_active',
            label,
            timestamp: '2026-04-05T22:30:00Z',
            meta: { loan: 7 },
          },
          { type: 'login', label: 'Connexion', timestamp: '2026-04-02T09:00:00Z' },
        ],
        summary: { borrow: 1, notification: 2, unheard: 3 },
        totalEvents: 250,
      },
    });
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  let isRefused = true;
  const asked = interrupt((request) => {
    if (request.endsWith('/testers/1/timeline')) return held.then(() => timeline('Du premier'));
    if (!request.endsWith('/testers/2/timeline')) return undefined;
    return isRefused ? Response.json({ success: false }) : timeline('Du deuxième');
  });
  await openScreen('TesterTimeline', TesterTimelineScreen, { phone: '034 00 000 06' });
  const [first, second] = (
    await screen.findAllByRole('button', { name: /^Voir la timeline de / })
  ).map(({ props }) => props.accessibilityLabel as string);
  fireEvent.changeText(screen.getByLabelText('Rechercher un testeur'), '034 00 000 02');
  await waitFor(() => expect(screen.queryByRole('button', { name: first })).toBeNull());
  expect(asked).toContain('GET /api/admin/testers?limit=30&offset=0&search=034%2000%20000%2002');
  await press('Effacer la recherche');

  await press(first!);
  await screen.findByText('Chargement de la timeline…');
  await press('Retour à la liste des testeurs');
  await press(second!);
  await screen.findByText('Erreur lors du chargement de la timeline.');
  isRefused = false;
  await press('Réessayer le chargement');
  await screen.findByText('Du deuxième');
  release();
  reads(
    `Testeur | Contributeur | testeur@example.org | 034 00 000 91 |
    Inscrit le 06/03/2026 01:30 | Dernière connexion : jamais |
    1 emprunt | 2 notif.s | 3 unheards | 250 total`,
  );
  reads(
    `borrow_active | 06/04/2026 01:30 | Du deuxième | Toucher pour voir les métadonnées |
    login | 02/04/2026 12:00 | Connexion`,
  );
  expect(screen.queryByText('Du premier')).toBeNull();

  await press('Du deuxième. Toucher pour afficher les métadonnées');
  screen.getByText('{\n  "loan": 7\n}');
  await press('Connexion. Toucher pour afficher les métadonnées');
  screen.getByText('{}');
  expect(screen.queryByText(/"loan"/)).toBeNull();
  await press('Connexion. Toucher pour masquer les métadonnées');
  expect(screen.queryByText('{}')).toBeNull();
});

test('testers come page by page, each with their latest visit', async () => {
  const people = [
    { id: 1, name: 'Aina', role: 'admin', last_login_at: '2026-03-05T22:30:00Z', totalActions: 1 },
    ...Array.from({ length: 30 }, (_, id) => ({ id: id + 2, name: `Zo ${id}`, totalActions: 3 })),
  ];
  const asked = interrupt((request) => {
    const [, offset] = /testers\?.*offset=(\d+)/.exec(request) ?? [];
    if (!offset) return undefined;
    const data = people.slice(Number(offset), Number(offset) + 30);
    return Response.json({ success: true, data, total: people.length });
  });
  await openScreen('TesterTimeline', TesterTimelineScreen, { phone: '034 00 000 06' });
  await screen.findByText('Aina');
  reads('Aina | Admin | — | 06/03/2026 01:30 · | 1 action');
  reads('Zo 0 | Membre | — | jamais · | 3 actions');
  const list = screen.UNSAFE_getByType(FlatList);
  act(() => void list.props.onEndReached());
  await waitFor(() => expect(list.props.data).toHaveLength(31));
  act(() => void list.props.onEndReached());
  expect(asked.filter((request) => request.includes('offset='))).toHaveLength(2);
});

test("the phone's Back and the swipe close the page in front, then the tester's events", async () => {
  const listeners: Parameters<typeof BackHandler.addEventListener>[1][] = [];
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener);
    return { remove: () => void listeners.splice(listeners.indexOf(listener), 1) };
  });
  const pressBack = () =>
    act(
      () =>
        void listeners
          .toReversed()
          .some((listener) => listener({ type: 'hardwareBackPress', timeStamp: 0 })),
    );
  const navigation = await openScreen('TesterTimeline', TesterTimelineScreen, {
    phone: '034 00 000 06',
    from: 'AdminDashboard',
  });
  const [tester] = await screen.findAllByRole('button', { name: /^Voir la timeline de / });
  fireEvent.press(tester!);
  await waitFor(() => expect(screen.queryByLabelText('Rechercher un testeur')).toBeNull());
  act(() => navigation.navigate('About'));
  pressBack();
  expect(navigation.getCurrentRoute()?.name).toBe('TesterTimeline');
  expect(screen.queryByLabelText('Rechercher un testeur')).toBeNull();
  pressBack();
  await screen.findByLabelText('Rechercher un testeur');

  fireEvent.press((await screen.findAllByRole('button', { name: /^Voir la timeline de / }))[0]!);
  await waitFor(() => expect(screen.queryByLabelText('Rechercher un testeur')).toBeNull());
  const swipe = () => act(() => navigation.dispatch(StackActions.pop(1)));
  swipe();
  await screen.findByLabelText('Rechercher un testeur');
  swipe();
  expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard');
});
