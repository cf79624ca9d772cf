import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { reviews } from '../../../api/reviews';
import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ReviewsScreen } from './ReviewsScreen';

const WRITER = '034 00 000 04';
const SUPER = '034 00 000 06';
const ADMIN = '034 00 000 05';
const RAIN = 'Lire la revue Ce que la pluie raconte aux toits de tôle';

const card = (name: string) => screen.findByRole('button', { name });

afterEach(() => jest.restoreAllMocks());

test("a member's own reviews, older than the latest ones, come page after page", async () => {
  const asked = interrupt();
  await openScreen('Reviews', ReviewsScreen, { params: { filter: 'mine' } });
  expect(await screen.findByText('20 revues')).toBeTruthy();
  expect(screen.queryByRole('button', { name: RAIN })).toBeNull();
  fireEvent(screen.getAllByRole('button', { name: /^Lire la revue/ })[0]!, 'endReached');
  await screen.findByText(/^[3-9]\d revues$/);
  expect(asked.filter((request) => /limit=20&page=2&author=./.test(request))).toHaveLength(1);
});

test('a review is deleted by its author or a super-administrator, who are asked first', async () => {
  const dialog = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  await openScreen('Reviews', ReviewsScreen, { phone: ADMIN });
  fireEvent(await card(RAIN), 'longPress');
  expect(dialog).not.toHaveBeenCalled();
  screen.unmount();

  let isRefused = true;
  interrupt((request) =>
    isRefused && request.startsWith('DELETE') ? Response.json({ success: false }) : undefined,
  );
  await openScreen('Reviews', ReviewsScreen, { phone: SUPER });
  const remove = async () => {
    fireEvent(await card(RAIN), 'longPress');
    const [{ title, buttons }] = dialog.mock.lastCall as unknown as [TeziAlertDescription];
    expect(title).toBe('Supprimer cette revue ?');
    act(() => void buttons?.[1]?.onPress?.());
  };
  await remove();
  await screen.findByText('Erreur lors de la suppression.');
  isRefused = false;
  await remove();
  await screen.findByText('Revue supprimée');
  expect(screen.queryByRole('button', { name: RAIN })).toBeNull();
});

test('what was written meanwhile stands on top at the return, and the search is kept', async () => {
  const navigation = await openScreen('Reviews', ReviewsScreen, { phone: WRITER });
  fireEvent.changeText(await screen.findByLabelText('Rechercher des revues'), 'pluie');
  await screen.findByText('1 revue pour « pluie »');
  expect(await card(RAIN)).toHaveTextContent(/^★★★★★il y a \d+ hCe que la pluie .*Un recueil/);
  screen.getByLabelText('Contributeur');
  for (const text of [
    'Njaka lit tout',
    'Nouvelles de la saison des pluies',
    '13 commentaires',
    '3',
  ])
    screen.getByText(text);
  for (const [name, page, params] of [
    [RAIN, 'ReviewDetail', { reviewUuid: expect.any(String) }],
    ['Avatar de Njaka lit tout — Voir le profil', 'UserProfile', { userUuid: expect.any(String) }],
  ] as const) {
    fireEvent.press(await card(name));
    expect(navigation.getCurrentRoute()).toMatchObject({ name: page, params });
    act(() => navigation.goBack());
  }
  fireEvent.press(await card('Écrire une revue'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookReview'));
  await act(async () => {
    await reviews.write({
      title: 'Encore la pluie',
      body: 'Trente caractères au moins, comme il se doit.',
      extTitle: 'Un autre livre',
    });
    navigation.goBack();
  });
  await screen.findByText('2 revues pour « pluie »');

  fireEvent.changeText(screen.getByLabelText('Rechercher des revues'), 'rien de tel');
  fireEvent.press(await card('Réinitialiser la recherche'));
  expect(screen.getByLabelText('Rechercher des revues').props.value).toBe('');
});

test.each([
  [WRITER, 'mine', "Vous n'avez pas encore publié de revue", 'Écrire une revue', 'BookReview'],
  ['034 00 000 01', undefined, "Aucune revue pour l'instant", 'Explorer le catalogue', 'Catalogue'],
] as const)('%s finds no review (%s), and is led on', async (phone, filter, text, label, page) => {
  interrupt((request) =>
    request.startsWith('GET /api/reviews?')
      ? Response.json({ success: true, data: [] })
      : undefined,
  );
  const params = { filter };
  const navigation = await openScreen('Reviews', ReviewsScreen, { phone, params });
  await screen.findByText(text);
  fireEvent.press(screen.getByText(label));
  expect(navigation.getCurrentRoute()?.name).toBe(page);
});

test('who pulls in vain is told so, above the reviews that stay', async () => {
  await openScreen('Reviews', ReviewsScreen);
  await card(RAIN);
  // What nobody has liked or answered has no counters.
  reads(
    `★★★★☆ | 14 sept. | Une belle surprise | T | Thierry Rabenja | Pride and Prejudice |
    ★★★☆☆ | 13 sept. | Agréable`,
  );
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToOffset').mockReturnValue();
  // The ★ of the first card stand for the order: one review has no rating.
  fireEvent.press(screen.getByRole('button', { name: 'Trier par Mieux notées' }));
  const [, second] = screen.getAllByRole('button', { name: /^Lire la revue/ });
  within(second!).getByText('★★★★★');
  expect(scroll).toHaveBeenCalledWith({ offset: 0, animated: false });
  interrupt(() => Promise.reject(new TypeError('cut')));
  await act(async () => screen.UNSAFE_getByType(FlatList).props.refreshControl.props.onRefresh());
  await screen.findByText('Erreur de chargement');
  await card(RAIN);
});

test('a search looks through the reviews that have come', async () => {
  const asked = interrupt();
  await openScreen('Reviews', ReviewsScreen);
  fireEvent.changeText(await screen.findByLabelText('Rechercher des revues'), 'noter');
  await screen.findByText('1 revue pour « noter »');
  // Neither stars nor comments, one like, and a book outside the catalogue.
  expect(screen.queryByText(/★|commentaire/)).toBeNull();
  expect(screen.queryByLabelText('Contributeur')).toBeNull();
  for (const text of ['Tahina Rakotomavo', 'Les contes du soir de Dadabe', '1'])
    screen.getByText(text);
  fireEvent.changeText(screen.getByLabelText('Rechercher des revues'), 'page 25');
  await screen.findByText('Aucune revue ne correspond à votre recherche.');
  expect(asked.filter((request) => request.startsWith('GET /api/reviews'))).toHaveLength(1);
});
