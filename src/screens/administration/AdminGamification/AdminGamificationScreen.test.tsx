import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, Modal } from 'react-native';

import { rewards } from '../../../api/rewards';
import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminGamificationScreen } from './AdminGamificationScreen';

const open = () =>
  openScreen('AdminGamification', AdminGamificationScreen, { phone: '034 00 000 06' });
const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

test('what is listed says what it gives, and is taken away after a question', async () => {
  jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => void buttons?.at(-1)?.onPress?.());
  const ask = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  let isCut = true;
  const asked: string[] = interrupt((request) => {
    if (isCut && request.endsWith('/xp-rules')) return Response.json({ success: false });
    // What is removed is gone before its list has come again.
    const hasRemoved = asked.some((each) => each.startsWith('DELETE'));
    return hasRemoved && /\/(all|badges)$/.test(request) ? new Promise(() => {}) : undefined;
  });
  await open();
  await screen.findByText('Un été de lecture');
  reads(
    `Un été de lecture | Dix livres rendus en un mois. | challenge | summer | Publié |
    Objectif : 10 livres | Récompense : Badge Soleil`,
  );
  reads('Le quiz de la rentrée | contest | manual | Brouillon | Objectif : 1 unités');
  await press('Publier le jeu Un été de lecture', 'switch');
  await screen.findByText("Jeu masqué de l'accueil");
  expect(bodiesOf('PATCH')).toEqual([{ isPublished: false }]);
  await press('Supprimer le jeu Le quiz de la rentrée');
  expect(jest.mocked(Alert.alert).mock.lastCall?.[1]).toMatch(/« Le quiz de la rentrée »/);
  await screen.findByText('Jeu supprimé');
  await waitFor(() => expect(screen.queryByText('Le quiz de la rentrée')).toBeNull());
  screen.getByText('Un été de lecture');

  await press('Badges', 'tab');
  reads('Soleil | sun | Relever le défi de l’été. | rare | +100 XP');
  await press('Supprimer le badge Soleil');
  expect(jest.mocked(Alert.alert).mock.lastCall?.[1]).toMatch(/« Soleil »/);
  await screen.findByText('Badge supprimé');
  await waitFor(() => expect(screen.queryByText('Soleil')).toBeNull());
  screen.getByText('Racines');

  await press('XP', 'tab');
  isCut = false;
  await press('Réessayer');
  await screen.findByLabelText('Règle XP Emprunt, 5 points, catégorie reading, active');
  screen.getByLabelText('Règle XP Partage du profil, 2 points, catégorie social, inactive');
  screen.getByText('source : borrow');
  await press('Activer la règle XP Partage du profil', 'switch');
  await screen.findByText('Règle XP activée');
  expect(bodiesOf('PATCH').at(-1)).toEqual({ is_active: true });
  await press('Supprimer la règle XP Emprunt');
  const [{ message, buttons }] = ask.mock.lastCall as unknown as [TeziAlertDescription];
  expect(message).toMatch(/^La règle « Emprunt » sera définitivement supprimée/);
  act(() => void buttons?.at(-1)?.onPress?.());
  await screen.findByText('Règle XP supprimée');
  await waitFor(() => expect(screen.queryByText('Pour chaque livre emprunté.')).toBeNull());
  screen.getByText('Partage du profil');

  await press('Créer une nouvelle règle XP');
  await press('Créer la règle XP');
  await screen.findByText('Clé et nom de la règle sont obligatoires');
  fireEvent.changeText(screen.getByPlaceholderText('ex : review, borrow_completed'), ' Club ');
  fireEvent.changeText(screen.getByPlaceholderText('ex : Publication de revue'), 'Club de lecture');
  fireEvent.changeText(screen.getByLabelText('Description'), 'Pour une soirée.');
  fireEvent.changeText(screen.getByLabelText("Source (type d'action)"), 'club');
  fireEvent.changeText(screen.getByLabelText('XP gagnés'), '1o5');
  await press('Catégorie social', 'radio');
  await press('Règle active', 'switch');
  await press('Créer la règle XP');
  await screen.findByText('Règle XP créée');
  expect(bodiesOf('POST').at(-1)).toEqual({
    rule_key: 'club',
    name: 'Club de lecture',
    description: 'Pour une soirée.',
    xp_points: 15,
    source_type: 'club',
    category: 'social',
    is_active: false,
  });
  await screen.findByLabelText('Règle XP Club de lecture, 15 points, catégorie social, inactive');
});

const rewardKey = () => screen.findByPlaceholderText('ex: game_summer_10');

test('only rewards that were read in this sheet are written', async () => {
  let reading: (answer: () => Promise<Response>) => Promise<Response> = async () =>
    Response.json({ success: false });
  const asked = interrupt((request, answer) => {
    if (/PUT .*\/rewards$/.test(request)) return Response.json({ success: false });
    return /GET .*\/rewards$/.test(request) ? reading(answer) : undefined;
  });
  const written = () => asked.filter((request) => request.startsWith('PUT'));
  await open();
  await press('Éditer le jeu Un été de lecture');
  await screen.findByText(/^Les récompenses n'ont pas pu être lues/);
  await press('Enregistrer les modifications');
  await screen.findByText('Jeu mis à jour');
  expect(written()).toEqual([]);

  reading = (answer) => answer();
  await press('Éditer le jeu Trois livres en malgache');
  expect(await rewardKey()).toHaveProp('value', 'roots');
  fireEvent.changeText(await rewardKey(), 'sun');
  await press('Enregistrer les modifications');
  await screen.findByText('Récompenses non sauvegardées');
  expect(written()).toEqual(['PUT /api/games/admin/malagasy-3/rewards']);

  // When the sheet opens again, the rewards are read again. A save need not wait for them.
  await waitFor(() => expect(screen.queryByPlaceholderText('ex: game_summer_10')).toBeNull());
  reading = () => new Promise(() => {});
  await press('Éditer le jeu Trois livres en malgache');
  expect(screen.queryByPlaceholderText('ex: game_summer_10')).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Description'), 'Trois histoires.');
  await press('Enregistrer les modifications');
  await screen.findByText('Trois histoires.');
  expect(written()).toHaveLength(1);
});

test("an edit leaves a colleague's switch as it is", async () => {
  await open();
  await press('Éditer le jeu Un été de lecture');
  fireEvent.changeText(screen.getByPlaceholderText('ex : Défi été — 10 livres'), 'Lire au soleil');
  const game = (await rewards.list()).data!.find(({ title }) => title === 'Un été de lecture')!;
  await rewards.publish(game.code, false);
  await press('Enregistrer les modifications');
  await screen.findByText('Jeu mis à jour');
  expect(
    await screen.findByRole('switch', { name: 'Publier le jeu Lire au soleil' }),
  ).not.toBeChecked();
  expect((await rewards.list()).data).toContainEqual({
    ...game,
    title: 'Lire au soleil',
    is_published: false,
  });

  await press('XP', 'tab');
  const [rule] = (await rewards.xpRules()).data!;
  await press(`Éditer la règle XP ${rule!.name}`);
  fireEvent.changeText(screen.getByPlaceholderText('ex : Publication de revue'), 'Lecture');
  await rewards.switchXpRule(rule!.rule_key, false);
  await press('Enregistrer la règle XP');
  await screen.findByText('Règle XP mise à jour');
  expect(
    await screen.findByRole('switch', { name: 'Activer la règle XP Lecture' }),
  ).not.toBeChecked();
  expect((await rewards.xpRules()).data).toContainEqual({
    ...rule,
    name: 'Lecture',
    is_active: false,
  });
});

test("a corrected text leaves a colleague's rewards", async () => {
  await open();
  await press('Éditer le jeu Un été de lecture');
  await screen.findByText('Ajouter une récompense');
  const { code } = (await rewards.list()).data!.find(({ title }) => title === 'Un été de lecture')!;
  const added = [{ badge_key: null, xp_points: 70, sort_order: 0 }];
  await rewards.saveRewards(code, added);
  fireEvent.changeText(screen.getByPlaceholderText('ex : Défi été — 10 livres'), 'Lire au soleil');
  await press('Enregistrer les modifications');
  await screen.findByText('Jeu mis à jour');
  expect((await rewards.rewards(code)).data).toMatchObject([{ xp_points: 70 }]);
});

test('a kind that the form does not offer stays stored until another is pressed', async () => {
  const game = {
    code: 'g',
    title: 'Jeu',
    game_type: 'contest',
    progress_type: 'x',
    icon_name: 'y',
  };
  const badge = {
    badge_key: 'b',
    name: 'Badge',
    description: 'Pour une comète.',
    icon: 'comet',
    rarity: 'unique',
    xp_reward: 40,
  };
  interrupt((request) => {
    if (request === 'GET /api/games/admin/all')
      return Response.json({ success: true, data: [game] });
    if (request === 'GET /api/games/admin/badges')
      return Response.json({ success: true, data: [badge] });
    return request.startsWith('PATCH') ? Response.json({ success: true }) : undefined;
  });
  const sent = () => bodiesOf('PATCH').at(-1);
  const isChosen = async (name: string) =>
    expect(await screen.findByRole('radio', { name })).toBeChecked();
  await open();
  await press('Éditer le jeu Jeu');
  for (const name of ['Type challenge', 'Progression manual', 'Icône trophy']) await isChosen(name);
  await press('Progression manual', 'radio');
  await press('Enregistrer les modifications');
  await screen.findByText('Jeu mis à jour');
  expect(sent()).toMatchObject({ game_type: 'contest', progress_type: 'manual', icon_name: 'y' });

  await press('Badges', 'tab');
  await press('Éditer le badge Badge');
  await isChosen('Rareté common');
  await press('Icône trophy', 'radio');
  await press('Enregistrer le badge');
  await screen.findByText('Badge mis à jour');
  expect(sent()).toEqual({
    name: 'Badge',
    description: 'Pour une comète.',
    icon: 'trophy',
    rarity: 'unique',
    xp_reward: 40,
  });
});

test('a sheet that saves can be closed, and then leaves open the one opened since', async () => {
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  interrupt((request, answer) => (request.startsWith('PATCH') ? held.then(answer) : undefined));
  await open();
  await press('Éditer le jeu Un été de lecture');
  await screen.findByText('Ajouter une récompense');
  fireEvent.changeText(screen.getByLabelText('Description'), 'Au soleil');
  await press('Enregistrer les modifications');
  fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose');
  await press('Éditer le jeu Trois livres en malgache');
  await act(async () => release());
  await screen.findByText('Jeu mis à jour');
  screen.getByDisplayValue('Trois livres en malgache');
});

test('a game whose answer is lost has its rewards all the same', async () => {
  interrupt((request, answer) =>
    request === 'POST /api/games/admin' ? loseAnswer(answer) : undefined,
  );
  await open();
  await press('Créer un nouveau jeu');
  await press('Créer le jeu');
  await screen.findByText('Code et titre sont obligatoires');
  fireEvent.changeText(screen.getByPlaceholderText('ex : summer-10, malagasy-3'), 'hiver');
  fireEvent.changeText(screen.getByPlaceholderText('ex : Défi été — 10 livres'), 'Lire au chaud');
  for (const [label, text] of [
    ['Description', 'Sous la couette.'],
    ['Objectif', '12'],
    ['Unité', 'pages'],
    ['Récompense (label)', 'Une écharpe'],
  ] as const) {
    fireEvent.changeText(screen.getByLabelText(label), text);
  }
  await press('Publier immédiatement', 'switch');
  await press('Ajouter une récompense');
  fireEvent.changeText(await rewardKey(), 'moon');
  await press('Ajouter une récompense');
  fireEvent.changeText(screen.getAllByPlaceholderText('ex: game_summer_10')[1]!, 'sun');
  fireEvent.press(screen.getAllByRole('button', { name: 'Supprimer cette récompense' })[0]!);
  fireEvent.changeText(screen.getByPlaceholderText('0'), '2o');
  await press('Créer le jeu');
  await screen.findByText('Jeu créé');
  expect((await rewards.rewards('hiver')).data).toMatchObject([{ badge_key: 'sun', xp_points: 2 }]);
  expect((await rewards.list()).data).toContainEqual({
    code: 'hiver',
    title: 'Lire au chaud',
    description: 'Sous la couette.',
    game_type: 'challenge',
    progress_type: 'manual',
    icon_name: 'trophy',
    target: 12,
    unit: 'pages',
    reward_label: 'Une écharpe',
    is_published: false,
  });
});

test('a switch that was refused or never sent falls back, and a new badge joins the list though its answer is lost', async () => {
  interrupt((request, answer) => {
    if (request.endsWith('/publish')) return Response.json({ success: false, message: 'Non.' });
    if (request.endsWith('/xp-rules/borrow'))
      return Promise.reject(new TypeError('Network request failed'));
    if (request !== 'POST /api/games/admin/badges') return undefined;
    return loseAnswer(answer);
  });
  await open();
  const publish = () => screen.findByRole('switch', { name: 'Publier le jeu Un été de lecture' });
  fireEvent.press(await publish());
  await screen.findByText('Non.');
  expect(await publish()).toBeChecked();

  await press('XP', 'tab');
  fireEvent.press(await screen.findByRole('switch', { name: 'Désactiver la règle XP Emprunt' }));
  await screen.findByText(/^Erreur réseau/, {}, { timeout: 5000 });
  await screen.findByRole('switch', { name: 'Désactiver la règle XP Emprunt' });

  await press('Badges', 'tab');
  await press('Créer un nouveau badge');
  await press('Créer le badge');
  await screen.findByText('Clé et nom du badge sont obligatoires');
  fireEvent.changeText(
    screen.getByPlaceholderText('ex : game_summer_10, reviewer_5'),
    ' Night_Owl ',
  );
  fireEvent.changeText(screen.getByPlaceholderText("ex : Lecteur de l'été"), 'Oiseau de nuit');
  fireEvent.changeText(screen.getByLabelText('Description'), 'Lire après minuit.');
  fireEvent.changeText(screen.getByLabelText('XP gagné par le badge'), '30');
  await press('Rareté rare', 'radio');
  await press('Créer le badge');
  await screen.findByText(/^Erreur réseau\. Vérifiez/, { includeHiddenElements: true });
  await press('Annuler');
  await screen.findByText('night_owl');
  expect((await rewards.badges()).data).toContainEqual({
    badge_key: 'night_owl',
    name: 'Oiseau de nuit',
    description: 'Lire après minuit.',
    icon: 'trophy',
    rarity: 'rare',
    xp_reward: 30,
  });
});

test('experience typed for a review outlasts a look at another tab, but not a pull', async () => {
  let isSet = false;
  interrupt((request) => {
    if (isSet || !request.endsWith('/settings')) return undefined;
    isSet = true;
    return Response.json({ success: true, data: {} });
  });
  await open();
  await press('Paramètres', 'tab');
  const field = () => screen.findByLabelText('XP par revue de lecture');
  fireEvent.changeText(await field(), '1.05');
  await press('XP', 'tab');
  await press('Paramètres', 'tab');
  expect(await field()).toHaveProp('value', '105');
  fireEvent.changeText(await field(), '007');
  await press('Enregistrer le paramètre XP par revue');
  await screen.findByText('XP par revue : 7');
  expect(await field()).toHaveProp('value', '7');
  expect(bodiesOf('PATCH')).toEqual([{ xp_per_review: 7 }]);
  await press(/^Séries de lecture visibles/, 'switch');
  await screen.findByText('Bientôt disponible');

  fireEvent.changeText(await field(), '12');
  let page = (await field()).parent;
  while (page && !page.props.refreshControl) page = page.parent;
  await act(async () => page!.props.refreshControl.props.onRefresh());
  await waitFor(async () => expect(await field()).toHaveProp('value', '7'));
});
