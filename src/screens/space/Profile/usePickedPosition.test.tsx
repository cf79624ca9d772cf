import AsyncStorage from '@react-native-async-storage/async-storage';
import { CommonActions } from '@react-navigation/native';
import { act, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { auth } from '../../../api/auth';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { SAVE, open, press, type } from './testHelpers';

afterEach(async () => {
  jest.restoreAllMocks();
  await AsyncStorage.clear();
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

test('a position picked outside the form is saved at once, and brings its town where none is known', async () => {
  interrupt((request) => (request.includes('/reverse') ? Response.json(PLACE) : undefined));
  const navigation = await open('01');
  await screen.findByText('Épinglée');
  await comeBackFromMap(navigation);
  await screen.findByText('Position enregistrée — Isoraka - Antananarivo');
  expect(bodiesOf('PATCH')).toEqual([{ latitude: -18.5, longitude: 47.25 }]);
  await waitFor(() => expect(screen.queryByLabelText(/^Détection/)).toBeNull());

  await press('Éditer mon profil');
  type('Ville', '');
  await press(SAVE);
  await screen.findByText('Profil mis à jour');
  await comeBackFromMap(navigation, -18.6);
  const found = { latitude: -18.6, longitude: 47.25, city: 'Isoraka - Antananarivo' };
  await waitFor(() => expect(bodiesOf('PATCH').at(-1)).toEqual(found));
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
  interrupt((request) =>
    request.includes('/reverse?lat=-18.5&lon=47.25&') ? Response.json(PLACE) : undefined,
  );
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

  await press('Éditer mon profil');
  await comeBackFromMap(navigation, -18.6);
  type('Ville', 'Chez ma sœur');
  await findTown();
  await screen.findByText('Position épinglée (Isoraka - Antananarivo)');
  expect(screen.getByLabelText('Ville').props.value).toBe('Chez ma sœur');
});

test('who lacks a position alone is led to the map, and needs no town for it', async () => {
  interrupt((request) => (request.includes('/reverse') ? Response.json({}) : undefined));
  const navigation = await open('11');
  await screen.findByText('Mes informations');
  reads('Position sur la carte | Non définie');
  await press(/^Profil incomplet : il manque position sur la carte\. 4 sur 5/);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'LocationPicker',
    params: { returnScreen: 'Profile' },
  });
  await comeBackFromMap(navigation);
  await screen.findByText('Position enregistrée');
  await waitFor(() =>
    expect(screen.queryByRole('button', { name: /^Profil incomplet/ })).toBeNull(),
  );
});
