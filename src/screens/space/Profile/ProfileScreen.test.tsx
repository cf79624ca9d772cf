import AsyncStorage from '@react-native-async-storage/async-storage';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { auth } from '../../../api/auth';
import { reviews } from '../../../api/reviews';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { ProfileScreen } from './ProfileScreen';

const Screen = () => (
  <ThemeProvider>
    <ProfileScreen />
  </ThemeProvider>
);
const open = (phone: string, params?: { initialTab?: string }) =>
  openScreen('Profile', Screen, { phone: `034 00 000 ${phone}`, params, from: 'Home' });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(field), text);
const bio = () => screen.getByLabelText('Bio').props;
const SAVE = 'Enregistrer les modifications du profil';

afterEach(async () => {
  jest.restoreAllMocks();
  await AsyncStorage.clear();
});

test('the form, the display name and the relay hours do not undo one another', async () => {
  interrupt();
  await open('03');
  await press('Modifier mes horaires de disponibilité de membre relais');
  fireEvent.press(await screen.findByRole('tab', { name: 'Mode horaires fixes hebdomadaires' }));
  await press('Enregistrer mes horaires de disponibilité');
  await screen.findByText('Fermé');

  await press('Éditer mon profil');
  type('Bio', 'Passez quand vous voulez.');
  await press('Choisir un display name');
  fireEvent.press(
    await screen.findByLabelText('Choisir Razafimandimby Voahirana comme display name'),
  );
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
  expect(bodiesOf('PUT')).toEqual([{ hours }]);
});

test('the counters follow what the member does elsewhere', async () => {
  await open('05');
  await screen.findByText('8 revues publiées');
  const review = {
    title: 'Un abri',
    extTitle: 'Baobab',
    body: "À lire sous un arbre, l'après-midi.",
  };
  await act(() => reviews.write(review));
  await screen.findByText('9 revues publiées');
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
  await open('01');
  await press('Passer en mode édition');
  type('Bio', 'Nouvelle bio');
  await press(SAVE);
  await screen.findByText('Cet email est déjà utilisé.');
  expect(bio()).toMatchObject({ value: 'Nouvelle bio', editable: true });

  await press(SAVE);
  expect(bio().editable).toBe(false);
  await screen.findByRole('button', { name: 'Passer en mode édition' });
  expect(screen.queryByText(/Erreur réseau/)).toBeNull();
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

const PLACE = { address: { suburb: 'Isoraka', city: 'Antananarivo' } };

async function comeBackFromMap(navigation: Awaited<ReturnType<typeof open>>, pickedLat = -18.5) {
  const picked = { pickedLat, pickedLng: 47.25 };
  act(() =>
    navigation.dispatch(CommonActions.navigate('Profile', picked, { merge: true, pop: true })),
  );
  expect(navigation.getCurrentRoute()?.params).toEqual({});
  await screen.findByLabelText('Détection de la localité en cours');
}

test('a position picked outside the form is saved at once, and leaves the town alone', async () => {
  interrupt((request) => (request.includes('/reverse') ? Response.json(PLACE) : undefined));
  const navigation = await open('01');
  await screen.findByText('Épinglée');
  await comeBackFromMap(navigation);
  await screen.findByText('Position enregistrée — Isoraka - Antananarivo');
  expect(bodiesOf('PATCH')).toEqual([{ latitude: -18.5, longitude: 47.25 }]);
  await waitFor(() => expect(screen.queryByLabelText(/^Détection/)).toBeNull());
});

test('of two positions the later one stays, and one that could not be saved is forgotten', async () => {
  const answers: (() => void)[] = [];
  let isCut = false;
  interrupt((request, answer) => {
    if (request.includes('/reverse')) return Response.json(PLACE);
    if (!request.startsWith('PATCH') || answers.length > 1) return undefined;
    if (isCut) return Promise.reject(new TypeError('cut'));
    return new Promise((resolve) => answers.push(() => resolve(answer())));
  });
  const navigation = await open('01');
  await screen.findByText('Épinglée');
  await comeBackFromMap(navigation);
  await waitFor(() => expect(answers).toHaveLength(1));
  await comeBackFromMap(navigation, -18.6);
  await act(async () => new Promise((resolve) => setTimeout(resolve, 300)));
  expect(answers).toHaveLength(1);
  await act(async () => answers[0]?.());
  await waitFor(() => expect(answers).toHaveLength(2));
  await act(async () => answers[1]?.());
  await waitFor(async () => expect((await auth.me()).data?.latitude).toBe(-18.6));

  answers.length = 0;
  isCut = true;
  await comeBackFromMap(navigation, -18.7);
  await screen.findByText(/^Pas de connexion réseau/, {}, { timeout: 5000 });
  isCut = false;
  answers.length = 2;
  await press('Éditer mon profil');
  type('Bio', 'Je lis le matin.');
  await press(SAVE);
  await screen.findByText('Profil mis à jour');
  expect(bodiesOf('PATCH').at(-1)).toEqual({ bio: 'Je lis le matin.' });
});

test('a position picked in the form waits there with its town', async () => {
  interrupt((request) => (request.includes('/reverse') ? Response.json(PLACE) : undefined));
  const navigation = await open('01');
  await press('Éditer mon profil');
  await press('Modifier votre position sur la carte');
  expect(navigation.getCurrentRoute()?.params).toEqual({
    initialLat: -18.9068,
    initialLng: 47.5262,
    returnScreen: 'Profile',
  });
  await comeBackFromMap(navigation);
  await screen.findByText('Lieu détecté : Isoraka - Antananarivo — pensez à enregistrer');
  expect(bodiesOf('PATCH')).toEqual([]);
  await press(SAVE);
  await screen.findByText('Profil mis à jour');
  expect(bodiesOf('PATCH')).toEqual([
    { city: 'Isoraka - Antananarivo', latitude: -18.5, longitude: 47.25 },
  ]);
});

test('a town that is found late goes with a position that was saved, not with one that was dropped', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const lookups: (() => void)[] = [];
  // A look-up waits for its turn, so it may leave late.
  const findTown = async () => {
    await waitFor(() => expect(lookups).toHaveLength(1));
    act(() => void lookups.pop()?.());
  };
  interrupt((request, answer) => {
    if (request.includes('/reverse')) {
      return new Promise((resolve) => lookups.push(() => resolve(Response.json(PLACE))));
    }
    // The service stores fewer decimals than the map gives.
    return request === 'GET /api/auth/me'
      ? answer().then(async (own) =>
          Response.json(JSON.parse((await own.text()).replace('-18.50000004', '-18.5'))),
        )
      : undefined;
  });
  const navigation = await open('01');
  await press('Éditer mon profil');
  await comeBackFromMap(navigation);
  await press('Annuler les modifications du profil');
  act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  await findTown();
  await waitFor(() => expect(screen.queryByLabelText(/^Détection/)).toBeNull());
  expect(screen.queryByText(/^Position épinglée/)).toBeNull();

  await press('Éditer mon profil');
  await comeBackFromMap(navigation, -18.50000004);
  await press(SAVE);
  await screen.findByText('Profil mis à jour');
  await findTown();
  await screen.findByText('Localité enregistrée : Isoraka - Antananarivo');
});

test('the third "Plus tard" hides the reminder, also at the next opening', async () => {
  await open('01');
  await press(/^Plus tard/);
  await screen.findByText(/^Encore 2 fois/);
  await press(/^Plus tard/);
  await screen.findByText(/^Encore 1 fois/);
  await press(/^Plus tard/);
  await waitFor(() => expect(screen.queryByText("Plus qu'une étape !")).toBeNull());
  screen.unmount();
  await open('01');
  await screen.findByText('Mes informations');
  await act(async () => undefined);
  expect(screen.queryByText("Plus qu'une étape !")).toBeNull();
});

test('a second link to the same part opens it again', async () => {
  const navigation = await open('01', { initialTab: 'success' });
  fireEvent.press(await screen.findByRole('tab', { name: 'Réglages' }));
  const isShown = (name: string) =>
    waitFor(() => expect(screen.getByRole('tab', { name })).toBeSelected());
  await isShown('Réglages');
  act(() => navigation.navigate('Profile', { initialTab: 'success' }));
  await isShown('Profil');
});

test('the search leads to pages and settings, and knows who looks after what', async () => {
  const navigation = await open('03', { initialTab: 'account' });
  await press("Rechercher dans l'Espace");
  const search = (text: string) =>
    fireEvent.changeText(screen.getByLabelText("Rechercher dans l'Espace", { exact: true }), text);
  search('theme');
  screen.getByText('Aucun résultat pour « theme ».');
  search('dashboard');
  screen.getByText('Aucun résultat pour « dashboard ».');
  search(' FICHE ');
  await press('Fiche de préparation');
  expect(navigation.getCurrentRoute()?.name).toBe('RelayPrepSheet');
});
