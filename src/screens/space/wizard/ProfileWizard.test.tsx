import AsyncStorage from '@react-native-async-storage/async-storage';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { getCurrentPositionAsync, requestForegroundPermissionsAsync } from 'expo-location';
import { useState } from 'react';

import { useAuth } from '../../../session/AuthProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { ProfileWizard } from './ProfileWizard';

jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getCurrentPositionAsync: jest.fn(),
}));

function Page() {
  const { user, refreshUser } = useAuth();
  const [isOpen, setOpen] = useState(true);
  return (
    <ProfileWizard
      visible={isOpen}
      user={user}
      onClose={() => setOpen(false)}
      onDone={refreshUser}
    />
  );
}

/** By default for a member who has a name, a town and a position only. */
const open = (phone = '034 00 000 76') => openScreen('Profile', Page, { phone });
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));
const isClosed = () => waitFor(() => expect(screen.queryByText('Compléter mon profil')).toBeNull());

afterEach(() => jest.restoreAllMocks());

test('a refused save keeps all that was entered; the photo is sent once', async () => {
  let isRefused = true;
  const asked = interrupt((request) => {
    if (request.startsWith('GET blob:')) return new Response(new Uint8Array([0xff, 0xd8, 0xff]));
    return isRefused && request.startsWith('PATCH') ? Response.json({ success: false }) : undefined;
  });
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: 'blob:1', width: 1, height: 1 }],
  });
  await open();
  await screen.findByText('Étape 1/5 · Photo de profil');
  jest
    .mocked(requestMediaLibraryPermissionsAsync)
    .mockResolvedValueOnce({ granted: false } as never);
  await press('Choisir une photo dans la galerie');
  await screen.findByText('Accès à la galerie refusé');
  await press('Choisir une photo dans la galerie');
  await press('Étape suivante');
  const bio = screen.getByLabelText('Bio (300 caractères maximum)');
  fireEvent.changeText(bio, 'a'.repeat(301));
  screen.getByText('301/300');
  expect(screen.getByRole('button', { name: 'Étape suivante' })).toBeDisabled();
  fireEvent.changeText(bio, 'Je lis la nuit.');
  await press('Étape suivante');
  for (const genre of ['Roman', 'Poésie', 'Voyage', 'Art', 'Histoire', 'Science']) {
    await press(`Ajouter le genre ${genre}`);
  }
  await screen.findByText('Maximum 5 genres préférés');
  await press('Retirer le genre Art');
  screen.getByText('4/5 sélectionnés');
  await press('Étape suivante');
  await press('Passer cette étape');

  await press('Terminer et enregistrer mon profil');
  await screen.findByText('Erreur sauvegarde');
  screen.getByText('Étape 5/5 · Langue');
  expect(screen.queryByText('Profil complété')).toBeNull();
  isRefused = false;
  await press('Terminer et enregistrer mon profil');
  await screen.findByText('Profil complété');
  await isClosed();
  expect(asked.filter((request) => request.endsWith('/avatar'))).toHaveLength(1);
  expect(bodiesOf('PATCH').at(-1)).toMatchObject({
    bio: 'Je lis la nuit.',
    preferred_genres: ['Roman', 'Poésie', 'Voyage', 'Histoire'],
  });
});

test('a step that is skipped keeps what it holds, and a refused photo holds nobody back', async () => {
  const message = 'Les photos sont désactivées.';
  interrupt((request) => {
    if (request.startsWith('GET blob:')) return new Response(new Uint8Array([0xff, 0xd8, 0xff]));
    if (request.includes('/reverse'))
      return Response.json({ address: { suburb: 'Isoraka', city: 'Antananarivo' } });
    return request.endsWith('/avatar') ? Response.json({ success: false, message }) : undefined;
  });
  jest.mocked(getCurrentPositionAsync).mockResolvedValue({
    coords: { latitude: -18.9139, longitude: 47.5201 },
  } as never);
  jest.mocked(launchCameraAsync).mockResolvedValue({
    canceled: false,
    assets: [{ uri: 'blob:2', width: 1, height: 1 }],
  });
  await open();
  jest.mocked(requestCameraPermissionsAsync).mockResolvedValueOnce({ granted: false } as never);
  await press('Prendre une photo avec la caméra');
  await screen.findByText('Accès à la caméra refusé');
  await press('Prendre une photo avec la caméra');
  await press('Étape suivante');
  fireEvent.changeText(screen.getByLabelText('Bio (300 caractères maximum)'), 'Je lis');
  await press('Passer cette étape');
  await press('Ajouter le genre Roman');
  await press('Étape suivante');
  await press('Épingler ma position GPS');
  await screen.findByDisplayValue('Isoraka - Antananarivo');
  await press('Passer cette étape');
  await press('Terminer et enregistrer mon profil');
  await screen.findByText(message);
  await press('Terminer et enregistrer mon profil');
  await isClosed();
  expect(bodiesOf('PATCH')[0]).toEqual({
    bio: 'Je lis',
    preferred_genres: ['Roman'],
    city: 'Isoraka - Antananarivo',
    latitude: -18.9139,
    longitude: 47.5201,
  });
});

test('the position is pinned without overwriting the town typed meanwhile', async () => {
  let find: (position: never) => void = () => undefined;
  jest.mocked(getCurrentPositionAsync).mockReturnValue(new Promise((resolve) => (find = resolve)));
  interrupt();
  await open();
  for (let step = 1; step < 4; step += 1) await press('Passer cette étape');
  screen.getByText('Position épinglée — modifier');
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValueOnce({ granted: false } as never);
  await press('Épingler ma position GPS');
  await screen.findByText('Permission localisation refusée');
  jest.mocked(getCurrentPositionAsync).mockRejectedValueOnce(new Error('indisponible'));
  await press('Épingler ma position GPS');
  await screen.findByText('GPS indisponible — saisissez votre ville manuellement');

  fireEvent.press(screen.getByRole('button', { name: 'Épingler ma position GPS' }));
  await screen.findByRole('button', { name: 'Localisation en cours' });
  fireEvent.changeText(screen.getByLabelText('Ville'), 'Chez ma sœur');
  await press('Étape suivante');
  // The end waits for what the phone is still looking for.
  await press('Terminer et enregistrer mon profil');
  expect(screen.getByRole('button', { name: 'Passer cette étape' })).toBeDisabled();
  find({ coords: { latitude: -18.9139, longitude: 47.5201 } } as never);
  await screen.findByText(/^Position épinglée — /);
  await isClosed();
  expect(bodiesOf('PATCH')).toEqual([
    { city: 'Chez ma sœur', latitude: -18.9139, longitude: 47.5201 },
  ]);
});

test('the fields hold what the profile says, and a member who reads Malagasy may return to French', async () => {
  await AsyncStorage.setItem('tezi_language_v1', 'mg');
  interrupt();
  await open('034 00 000 01');
  await press('Passer cette étape');
  screen.getByDisplayValue('Je lis dans le taxi-be, matin et soir.');
  await press('Étape suivante');
  screen.getByText('3/5 sélectionnés');
  await press('Étape suivante');
  expect(screen.getByLabelText('Ville')).toHaveProp('value', 'Analakely - Antananarivo');
  await press('Étape suivante');
  const malagasy = screen.getByRole('button', { name: 'Malagasy — bientôt disponible' });
  expect(malagasy).toBeSelected();
  expect(malagasy).toBeDisabled();
  await press('Choisir Français');
  await press('Terminer et enregistrer mon profil');
  await isClosed();
  expect(await AsyncStorage.getItem('tezi_language_v1')).toBe('fr');
  expect(bodiesOf('PATCH')).toEqual([]);
});
