import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync, requestMediaLibraryPermissionsAsync } from 'expo-image-picker';
import { Alert, RefreshControl } from 'react-native';

import { auth } from '../../../api/auth';
import { reviews } from '../../../api/reviews';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { DAY } from '../../../utils/durations';
import { SAVE, open, press, search, type } from './testHelpers';

const bio = () => screen.getByLabelText('Bio').props;

afterEach(async () => {
  jest.restoreAllMocks();
  await AsyncStorage.clear();
});

test("a member's record, and the pages that its counters and shortcuts lead to", async () => {
  const counts = { books_count: 9, total_borrows: 8, review_count: 7, rating: 4.5 };
  interrupt(async (request, answer) => {
    if (request !== 'GET /api/auth/me') return answer();
    const { data } = (await (await answer()).json()) as { data: object };
    return Response.json({ success: true, data: { ...data, ...counts } });
  });
  const navigation = await open('04');
  await screen.findByText('Mes informations');
  reads(`Pseudo public | Njaka lit tout |
    Nom | Njaka Ramaroson |
    Email | membre4@tezi-varandel.example |
    Téléphone | 034 00 000 04 |
    Ville | Ivandry - Antananarivo |
    Adresse | — |
    Position sur la carte | Épinglée |
    Bio | Une revue par semaine, promis. |
    Facebook | — |
    Genres préférés | Policier | Fantasy | Science`);
  fireEvent.press(screen.getByRole('button', { name: 'Humeur Aventure' }));
  reads('Njaka Ramaroson | membre4@tezi-varandel.example | Contributeur | Compte actif | Aventure');

  await screen.findByRole('button', { name: 'Revues : 7' });
  await screen.findByText('Raccourcis');
  const ways: [button: string, route: string, params?: object][] = [
    ['Livres : 9', 'Catalogue', { filter: 'mine' }],
    ['Échanges : 8', 'Borrows'],
    ['Note : 4.5', 'Reviews', { filter: 'mine' }],
    ['Revues : 7', 'Reviews', { filter: 'mine' }],
    ['Explorer le catalogue pour le genre Fantasy', 'Catalogue', { genre: 'Fantasy' }],
    ['Mes emprunts', 'Borrows', { initialTab: 'borrowed' }],
    ['Mes livres', 'Catalogue', { filter: 'mine' }],
    ['Mes revues', 'Reviews', { filter: 'mine' }],
    ['Mes amis', 'Friends'],
    ['Messages', 'Messages'],
    ['Mes évènements', 'Events'],
    ['Ma wishlist', 'Wishlist'],
    ['Corvane', 'Community'],
    ['Sessions appareils', 'Sessions'],
    ['Déclarer un prêt rétroactif', 'DeclareRetroactiveLoan'],
  ];
  for (const [button, name, params] of ways) {
    fireEvent.press(screen.getByRole('button', { name: button }));
    expect(navigation.getCurrentRoute()).toMatchObject({ name, ...(params && { params }) });
    act(() => navigation.goBack());
  }
});

test('the form, the display name and the relay hours do not undo one another', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && /^(PUT|PATCH)/.test(request)
      ? Response.json({ success: false, message: 'Pas maintenant.' })
      : undefined,
  );
  await open('03');
  await press('Modifier mes horaires de disponibilité de membre relais');
  expect(
    await screen.findByRole('tab', { name: 'Mode disponibilité sur rendez-vous' }),
  ).toBeSelected();
  const fixed = screen.getByRole('tab', { name: 'Mode horaires fixes hebdomadaires' });
  fireEvent.press(fixed);
  expect(fixed).toBeSelected();
  fireEvent.press(screen.getByRole('checkbox', { name: 'Ouvrir le Mar' }));
  type('Heure de fermeture Matin Mar', '07:00');
  await press('Enregistrer mes horaires de disponibilité');
  expect(await screen.findAllByText(/^Horaires du Mar incomplets/)).not.toHaveLength(0);
  fireEvent.press(screen.getByRole('checkbox', { name: 'Fermer le Mar' }));
  await press('Enregistrer mes horaires de disponibilité');
  expect(await screen.findAllByText('Pas maintenant.')).not.toHaveLength(0);
  isRefused = false;
  await press('Enregistrer mes horaires de disponibilité');
  await screen.findByText('Fermé');
  expect(bodiesOf('PUT')).toEqual([{ hours: 'Fermé' }, { hours: 'Fermé' }]);

  await press('Éditer mon profil');
  type('Bio', 'Passez quand vous voulez.');
  await press('Choisir un display name');
  const name = await screen.findByLabelText('Choisir Razafimandimby Voahirana comme display name');
  reads('issues de votre nom : | Razafimandimby Voahirana | Voahirana Razafimandimby | Annuler');
  fireEvent.press(name);
  await screen.findByText('Modifier mon display name');
  await press(SAVE);
  await screen.findByText('Profil mis à jour');
  screen.getByText('Passez quand vous voulez.');
  expect(bodiesOf('PATCH')).toEqual([
    { pseudo: 'Razafimandimby Voahirana' },
    { bio: 'Passez quand vous voulez.' },
  ]);
  expect((await auth.me()).data).toMatchObject({
    pseudo: 'Razafimandimby Voahirana',
    bio: 'Passez quand vous voulez.',
    relay_hours: 'Fermé',
  });
});

test('relay hours that the form cannot read stay when nothing is changed', async () => {
  const hours = 'Lun-Ven 8h-17h (sauf jours fériés)';
  interrupt((request, answer) =>
    request.endsWith('/auth/me')
      ? answer().then(async (own) => {
          const { data } = await own.json();
          return Response.json({ success: true, data: { ...data, relay_hours: hours } });
        })
      : undefined,
  );
  await open('03');
  await screen.findByText(hours);
  await press('Modifier mes horaires de disponibilité de membre relais');
  await press('Enregistrer mes horaires de disponibilité');
  await screen.findByText('Horaires enregistrés !');
  await press('Modifier mes horaires de disponibilité de membre relais');
  fireEvent.press(await screen.findByRole('tab', { name: 'Mode disponibilité sur rendez-vous' }));
  await press('Enregistrer mes horaires de disponibilité');
  const remove = 'Supprimer mes horaires de disponibilité';
  await waitFor(() => expect(screen.queryByRole('button', { name: remove })).toBeNull());
  await press('Modifier mes horaires de disponibilité de membre relais');
  await press(remove);
  await screen.findByText('Horaires supprimés.');
  expect(bodiesOf('PUT')).toEqual([{ hours }, { hours: 'Sur rendez-vous' }, { hours: null }]);
});

test('the counters follow what the member does elsewhere, and tell of the month once pulled', async () => {
  const data = { books: 2, borrows: -1, reviews: 0 };
  interrupt((request) =>
    request.endsWith('/stats-delta') ? Response.json({ success: true, data }) : undefined,
  );
  const navigation = await open('05');
  await screen.findByText('8 revues publiées');
  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await screen.findByLabelText(/^Livres : \d+, ▲ 2 vs mois dernier$/);
  screen.getByLabelText(/^Échanges : \d+, ▼ 1 vs mois dernier$/);
  screen.getByRole('button', { name: 'Revues : 8' });
  const review = {
    title: 'Un abri',
    extTitle: 'Baobab',
    body: "À lire sous un arbre, l'après-midi.",
  };
  await act(() => reviews.write(review));
  await screen.findByText('9 revues publiées');

  await press("Rechercher dans l'Espace");
  search('dashboard');
  await press('Dashboard admin');
  expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard');
});

test('what was not saved stays in the form; nothing is typed while it is on its way', async () => {
  const replies = [
    async () => Response.json({ success: false, code: 'EMAIL_ALREADY_USED' }),
    // The service does it, but nobody hears of it.
    loseAnswer,
  ];
  interrupt((request, answer) =>
    request.startsWith('PATCH') ? replies.shift()?.(answer) : undefined,
  );
  await open('04');
  await press('Passer en mode édition');
  const save = (name: string) => screen.getByRole('button', { name });
  expect(save('Enregistrer (aucune modification à enregistrer)')).toBeDisabled();
  const typed = {
    pseudo: 'Njaka lit',
    email: 'njaka@tezi-varandel.example',
    facebook_profile: 'fb.com/njaka',
    city: '',
    address: 'Face au marché',
    bio: 'Nouvelle bio',
  };
  type('Profil Facebook (optionnel)', typed.facebook_profile);
  type('Pseudo (visible publiquement)', '   ');
  await press(SAVE);
  await screen.findByText(/^Le pseudo doit faire entre 3 et 50 caractères/);
  type('Pseudo (visible publiquement)', typed.pseudo);
  type('Ville', typed.city);
  type('Adresse', typed.address);
  type('Bio', typed.bio);
  await press('Retirer le genre Fantasy');
  await press('Ajouter le genre Art');
  type('Adresse email', 'njaka@');
  screen.getByText(/^Adresse email invalide/);
  expect(save(SAVE)).toBeDisabled();
  type('Adresse email', typed.email);
  screen.getByText('Modifications non enregistrées');
  await press(SAVE);
  await screen.findByText('Cet email est déjà utilisé.');
  expect(bio()).toMatchObject({ value: 'Nouvelle bio', editable: true });

  await press(SAVE);
  expect(bio().editable).toBe(false);
  await screen.findByRole('button', { name: 'Passer en mode édition' });
  expect(screen.queryByText(/Erreur réseau/)).toBeNull();
  expect(bodiesOf('PATCH')[0]).toEqual({
    ...typed,
    preferred_genres: ['Policier', 'Science', 'Art'],
  });
});

test('what was saved is no failure when the record cannot be read again', async () => {
  let isCut = false;
  interrupt((request) =>
    isCut && request.endsWith('/auth/me') ? new Response('<html>', { status: 502 }) : undefined,
  );
  await open('01');
  await press('Passer en mode édition');
  type('Bio', 'Je lis le soir.');
  isCut = true;
  await press(SAVE);
  await screen.findByText('Profil mis à jour');
  screen.getByText('Je lis le soir.');
});

test('a new photo and a new banner each go their own way, and wait for a network', async () => {
  let answerBanner = () => {};
  const asked = interrupt((request, answer) => {
    if (request.startsWith('GET blob:')) return new Response(new Uint8Array([0xff, 0xd8, 0xff]));
    return request.endsWith('/cover')
      ? new Promise((resolve) => {
          answerBanner = () => resolve(answer());
        })
      : undefined;
  });
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    // Without a size the banner is not cut.
    assets: [{ uri: 'blob:1', width: 0, height: 0 }],
  });
  await open('01');
  await press(/^Modifier ma photo de profil/);
  await screen.findByText('Photo mise à jour');
  await waitFor(() => expect(screen.queryByText("Plus qu'une étape !")).toBeNull());
  await press('Ajouter une bannière de couverture');
  await waitFor(() =>
    expect(asked.filter((request) => request.startsWith('POST /api/users/me/'))).toEqual([
      'POST /api/users/me/avatar',
      'POST /api/users/me/cover',
    ]),
  );
  expect(screen.getByRole('button', { name: 'Bannière en cours d’envoi' })).toBeDisabled();
  answerBanner();
  await screen.findByText('Bannière mise à jour');
  jest.mocked(launchImageLibraryAsync).mockRejectedValueOnce(new Error('unreadable'));
  await press('Modifier la bannière de couverture');
  await screen.findByText('Photo indisponible');

  jest
    .mocked(requestMediaLibraryPermissionsAsync)
    .mockResolvedValueOnce({ granted: false } as never);
  await press(/^Modifier ma photo de profil/);
  await screen.findByText('Accès à la galerie refusé');
  act(() => connect(false));
  expect(screen.getByRole('button', { name: /^Bannière — indisponible/ })).toBeDisabled();
  expect(screen.getByRole('button', { name: /^Modifier ma photo de profil/ })).toBeDisabled();
  act(() => connect(true));
});

test('unsaved entries are asked about before the preview, a theme and signing out', async () => {
  // Each question is answered with "Annuler" at first.
  const dialog = jest
    .spyOn(Alert, 'alert')
    .mockImplementation((_title, _text, buttons) => buttons?.[0]?.onPress?.());
  await open('01');
  await press('Éditer mon profil');
  await press('Passer en mode aperçu');
  expect(dialog).not.toHaveBeenCalled();

  await press('Éditer mon profil');
  type('Bio', 'Perdue');
  await press('Passer en mode aperçu');
  fireEvent.press(screen.getByRole('tab', { name: 'Réglages' }));
  await press(/^Se déconnecter/);
  fireEvent.press(screen.getByText('Bois'));
  expect(dialog).toHaveBeenCalledTimes(3);
  fireEvent.press(screen.getByRole('tab', { name: 'Profil' }));
  expect(bio().value).toBe('Perdue');

  act(() => void dialog.mock.calls[0]?.[2]?.[1]?.onPress?.());
  await press('Éditer mon profil');
  expect(bio().value).toBe('Je lis dans le taxi-be, matin et soir.');
});

test('who has no genres yet is helped to choose some', async () => {
  await open('76');
  await screen.findByRole('button', { name: 'Note : —' });
  await press(/^Ajoutez vos genres préférés/);
  await screen.findByText('Étape 1/5 · Photo de profil');
});

test('the third "Plus tard" hides the reminder for 14 days', async () => {
  await open('01');
  await press(/^Profil incomplet : il manque photo\. 4 sur 5/);
  await screen.findByText('Étape 1/5 · Photo de profil');
  await press('Fermer le wizard de complétion de profil');
  await press(/^Plus tard/);
  await screen.findByText(/^Encore 2 fois/);
  await press(/^Plus tard/);
  await screen.findByText(/^Encore 1 fois/);
  await press(/^Plus tard/);
  await waitFor(() => expect(screen.queryByText("Plus qu'une étape !")).toBeNull());
  const { now } = Date;
  const openAfter = async (days: number) => {
    screen.unmount();
    jest.spyOn(Date, 'now').mockImplementation(() => now() + days * DAY);
    await open('01');
    await screen.findByText('Mes informations');
    await act(async () => undefined);
  };
  for (const days of [1, 13.9]) {
    await openAfter(days);
    expect(screen.queryByText("Plus qu'une étape !")).toBeNull();
  }
  await openAfter(14);
  await screen.findByText("Plus qu'une étape !");
  await press(/^Plus tard/);
  await screen.findByText(/^Encore 2 fois/);
});

test('a second link to the same part opens it again', async () => {
  const navigation = await open('01', { initialTab: 'success' });
  fireEvent.press(await screen.findByRole('tab', { name: 'Réglages' }));
  const isShown = (name: string) =>
    waitFor(() => expect(screen.getByRole('tab', { name })).toBeSelected());
  await isShown('Réglages');
  await screen.findByText('Zone de danger');
  expect(screen.queryByText('Mes informations')).toBeNull();
  await press('Voir mon profil public');
  const [close] = await screen.findAllByRole('button', {
    name: "Fermer l'aperçu du profil public",
  });
  fireEvent.press(close!);
  act(() => navigation.navigate('Profile', { initialTab: 'success' }));
  await isShown('Profil');
  screen.getByText('Mes informations');
  expect(screen.queryByText('Zone de danger')).toBeNull();
  await press('Partager mon profil par QR code');
  await screen.findByText(`tezivarandel://profile/${(await auth.me()).data?.uuid}`);
});
