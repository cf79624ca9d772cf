import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BooksNearbyScreen } from './BooksNearbyScreen';

const press = async (name: string | RegExp) =>
  fireEvent.press((await screen.findAllByRole('button', { name }))[0]!);
const nearby = (asked: string[]) => asked.filter((request) => request.includes('/nearby'));

afterEach(() => jest.restoreAllMocks());

test('the copies around the member lead to their book; the radius asks again', async () => {
  const asked = interrupt();
  const navigation = await openScreen('BooksNearby', BooksNearbyScreen);
  await screen.findAllByRole('button', { name: /^Livre .+ par .+, à [\d.]+ km, Disponible$/ });
  expect(screen.queryByText(/^Position inconnue/)).toBeNull();
  await press('Rayon 5 km');
  await press('Rayon 25 km');
  await screen.findByLabelText('Chargement en cours');
  expect(screen.getByRole('button', { name: 'Rayon 25 km' })).toBeSelected();
  expect(screen.getByRole('button', { name: 'Rayon 5 km' })).not.toBeSelected();
  await press(/^Livre /);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookDetail'));
  expect(nearby(asked)).toEqual([
    'GET /api/books/nearby?radius=5&limit=100',
    'GET /api/books/nearby?radius=25&limit=100',
  ]);
});

test('an empty circle can be widened up to 50 km', async () => {
  const asked = interrupt((request) =>
    request.includes('/nearby') ? Response.json({ success: true }) : undefined,
  );
  const navigation = await openScreen('BooksNearby', BooksNearbyScreen, {
    phone: '034 00 000 11',
  });
  await screen.findByText(/^Position inconnue/);
  for (const radius of [5, 10, 25]) {
    await screen.findByText(new RegExp(`dans un rayon de ${radius} km\\.`));
    await press('Agrandir le rayon');
  }
  await screen.findByText(/dans un rayon de 50 km\./);
  expect(screen.queryByText('Agrandir le rayon')).toBeNull();
  expect(nearby(asked)).toHaveLength(4);
  await press('Aller à mon profil');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Profile'));
});

test('the newest radius has the last word, and a refusal can be tried again', async () => {
  const copy = { copyUuid: 'c', bookUuid: 'b', distanceKm: 1.25, locationType: 'member' };
  const waiting: ((answer: Response) => void)[] = [];
  interrupt((request) =>
    request.includes('/nearby') ? new Promise((resolve) => waiting.push(resolve)) : undefined,
  );
  const answer = async (place: number, body: object) => {
    await waitFor(() => expect(waiting.length).toBeGreaterThan(place));
    waiting[place]?.(Response.json(body));
  };
  const navigation = await openScreen('BooksNearby', BooksNearbyScreen);
  await press('Rayon 10 km');
  await answer(1, { success: false });
  await screen.findByText('Impossible de charger les livres.');
  await answer(0, { success: true, data: [{ ...copy, title: 'Dépassé' }] });
  await press('Réessayer');
  await answer(2, {
    success: true,
    data: [
      {
        ...copy,
        title: 'Un',
        author: 'A',
        holder: { name: 'Onja', city: 'Ambohibao' },
        borrow: { borrowerName: 'Ny' },
      },
      {
        ...copy,
        copyUuid: 'd',
        title: 'Deux',
        locationType: 'depot',
        depot: { name: 'Kiosque', city: 'Ivato' },
      },
      { ...copy, copyUuid: 'e', title: 'Trois', distanceKm: null, isAvailable: true },
    ],
  });
  await screen.findByRole('button', { name: 'Livre Un par A, à 1.25 km, Emprunté par Ny' });
  screen.getByRole('button', { name: 'Livre Trois, Disponible' });
  reads('Un | A | à 1.25 km | Chez : Onja, Ambohibao | Emprunté par Ny');
  reads('Deux | à 1.25 km | Point Relais : Kiosque, Ivato | Indisponible');
  reads('Trois | Chez : — | Disponible');
  expect(screen.queryByText('Dépassé')).toBeNull();
  await press('Livre Trois, Disponible');
  await waitFor(() => expect(navigation.getCurrentRoute()?.params).toEqual({ bookUuid: 'b' }));
});
