import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { books } from '../../../api/books';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { RecommendationsScreen } from './RecommendationsScreen';

const press = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);
const cards = () => screen.queryAllByRole('button', { name: /^Recommandation / });
const open = () => openScreen('Recommendations', RecommendationsScreen);

afterEach(() => jest.restoreAllMocks());

test('recommendations are explained, filtered, and kept as they were after a look at a book', async () => {
  const asked = interrupt();
  const navigation = await open();
  await screen.findByText(/^\d+ recommandations · surtout basées sur la communauté$/);
  expect(screen.queryByRole('button', { name: 'Trier par Auteur (A-Z)' })).toBeNull();

  await press("Qu'est-ce que Communauté ?");
  await screen.findByText(/^Des membres qui lisent les mêmes livres/);
  expect(navigation.getCurrentRoute()?.name).toBe('Recommendations');
  await press("Fermer l'explication");
  await press('Que signifient ces filtres ?');
  await screen.findByText('Comment ça marche ?');
  await press('Fermer');

  fireEvent.press(screen.getByRole('tab', { name: 'Filtrer par : Même auteur' }));
  expect(screen.getByRole('tab', { name: 'Filtrer par : Même auteur' })).toBeSelected();
  // The filter does not change what is said of all of them.
  screen.getByText(/surtout basées sur la communauté$/);
  await press('Trier par : Pertinence');
  await press('Trier par Auteur (A-Z)');
  await screen.findByRole('button', { name: 'Trier par : Auteur (A-Z)' });
  const shown = cards().map((card) => card.props.accessibilityLabel as string);
  expect(shown.length).toBeGreaterThan(1);
  expect(shown.every((label) => label.startsWith('Recommandation Même auteur : '))).toBe(true);
  const authors = shown.map((label) => / de ([^.]+)\. /.exec(label)?.[1]);
  expect(authors).toEqual([
    'Alexandre Dumas',
    'Jean-Joseph Rabearivelo',
    'Jules Verne',
    'Jules Verne',
    'Tiana Rakotoniaina',
  ]);

  reads(`Les Trois Mousquetaires | Alexandre Dumas | Classique | Même auteur |
    Vous avez emprunté « Le Comte de Monte-Cristo », du même auteur.`);
  await press(/^Recommandation /);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookDetail'));
  const { bookUuid } = navigation.getCurrentRoute()?.params as { bookUuid: string };
  expect((await books.get(bookUuid)).data?.title).toBe('Les Trois Mousquetaires');
  act(() => navigation.goBack());
  await waitFor(() =>
    expect(asked.filter((request) => request.endsWith('/recommendations'))).toHaveLength(2),
  );
  expect(cards().map((card) => card.props.accessibilityLabel)).toEqual(shown);

  fireEvent.press(screen.getByRole('tab', { name: 'Filtrer par : Tendance' }));
  await press('Voir toutes les recommandations');
  expect(cards().length).toBeGreaterThan(shown.length);
});

test('a refused recompute says so, and the list comes back with the next load or recompute', async () => {
  const answers: object[] = [
    { success: false, message: 'Calcul en cours.' },
    { success: true, data: [{ book_uuid: 'a', title: 'Seul' }] },
    { success: true, data: null },
  ];
  const asked = interrupt((request) =>
    request.endsWith('?refresh=1') ? Response.json(answers.shift()) : undefined,
  );
  const navigation = await open();
  await screen.findByText(/^\d+ recommandations/);
  const recompute = screen.getByRole('button', { name: 'Actualiser les recommandations' });
  fireEvent.press(recompute);
  fireEvent.press(recompute);
  await screen.findByText('Calcul en cours.');
  screen.getByText("Échec de l'actualisation");
  expect(asked.filter((request) => request.endsWith('?refresh=1'))).toHaveLength(1);
  expect(screen.queryByRole('tab')).toBeNull();

  await press('Réessayer le chargement des recommandations');
  screen.getByLabelText('Chargement en cours');
  await screen.findByText(/^\d+ recommandations/);

  await press('Actualiser les recommandations');
  await screen.findByText('Recommandations actualisées');
  await screen.findByText('1 recommandation');
  screen.getByRole('button', { name: 'Recommandation Pour vous : Seul de auteur inconnu' });
  await press('Actualiser les recommandations');
  await press('Parcourir le catalogue');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Catalogue'));
});

test.each([
  [{ success: true }, 'Aucune recommandation pour le moment'],
  [{ success: false }, 'Impossible de charger vos recommandations.'],
  ['<html>', 'Erreur réseau. Vérifiez votre connexion puis réessayez.'],
  [
    { success: true, data: [{ book_uuid: 'a', title: 'Seul', strategy: 'Same_author' }] },
    '1 recommandation · surtout basées sur la pour vous',
  ],
])('%j shows "%s"', async (answer, text) => {
  const body = typeof answer === 'string' ? answer : JSON.stringify(answer);
  interrupt((request) => (request.endsWith('/recommendations') ? new Response(body) : undefined));
  await open();
  await screen.findByText(text);
});
