import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { requestForegroundPermissionsAsync } from 'expo-location';
import { Linking } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { DepotsScreen } from './DepotsScreen';

jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getCurrentPositionAsync: async () => ({ coords: { latitude: -18.9, longitude: 47.5 } }),
}));

afterEach(() => jest.restoreAllMocks());

test("the answer for the phone's position stays, even when the one before it comes later", async () => {
  let answerLate: () => void = () => undefined;
  interrupt((request, answer) =>
    request === 'GET /api/depots'
      ? new Promise((resolve) => (answerLate = () => resolve(answer())))
      : undefined,
  );
  await openScreen('Depots', DepotsScreen);
  const header = await screen.findByText(/^[1-9]\d* points disponibles · Triés par distance$/);
  const text = header.props.children;
  await act(async () => answerLate());
  // The service leaves out relay points more than 50 km away.
  expect(screen.queryByText("Relais d'Antsirabe")).toBeNull();
  screen.getByText(text);
});

test('without a position all are listed, and each keeper manages their own', async () => {
  jest.mocked(requestForegroundPermissionsAsync).mockResolvedValueOnce({ granted: false } as never);
  const navigation = await openScreen('Depots', DepotsScreen, { phone: '034 00 000 03' });
  await screen.findByText(/^\d+ points disponibles$/);
  const manage = await screen.findAllByRole('button', { name: /^Gérer les transferts/ });
  expect(manage).toHaveLength(1);
  fireEvent.press(manage[0]!);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('RelayTransfer'));
  expect(navigation.getCurrentRoute()?.params).toEqual({
    depotId: 1,
    depotName: 'Relais Ankorondrano',
  });
  act(() => navigation.goBack());
  fireEvent.press(screen.getByRole('button', { name: 'Voir Relais Ankorondrano sur la carte' }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Map',
    params: { focusLabel: 'Relais Ankorondrano', focusLat: expect.any(Number) },
  });
});

test('far from all relay points they are listed all the same, and not as sorted', async () => {
  interrupt((request) =>
    request.startsWith('GET /api/depots?lat')
      ? Response.json({ success: true, data: [] })
      : undefined,
  );
  await openScreen('Depots', DepotsScreen, { phone: '034 00 000 05' });
  await screen.findByText(/^[1-9]\d* points disponibles$/);
  // An administrator manages those of others too.
  const manage = screen.getAllByRole('button', { name: /^Gérer les transferts/ });
  expect(manage.length).toBeGreaterThan(1);
});

test('what a card says and where it leads', async () => {
  const dial = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const depot = {
    id: 4,
    name: 'Kiosque',
    address: '8, rue Raveloary',
    hours: 'Lun 8h-9h',
    is_open: 1,
    phone: '034 00 000 44',
    books_count: 12,
    distance_km: 2.34,
  };
  interrupt((request) =>
    request.startsWith('GET /api/depots')
      ? Response.json({ success: true, data: [depot] })
      : undefined,
  );
  const navigation = await openScreen('Depots', DepotsScreen);
  await screen.findByText('1 point disponibles · Triés par distance');
  reads(`Kiosque | 8, rue Raveloary | Ouvert | 12 | livres | Lun 8h-9h | 2.3 km | 034 00 000 44 |
    Voir sur la carte | Livres (12) | Appeler`);
  expect(screen.queryByRole('button', { name: /^Gérer les transferts/ })).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Appeler 034 00 000 44' }));
  expect(dial.mock.calls).toEqual([['tel:0340000044']]);
  fireEvent.press(screen.getByRole('button', { name: 'Voir les livres de Kiosque' }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'DepotBooks',
    params: { depotId: 4, depotName: 'Kiosque' },
  });
  act(() => navigation.goBack());
  fireEvent.press(screen.getByRole('button', { name: 'Voir la carte des points de dépôt' }));
  expect(navigation.getCurrentRoute()?.name).toBe('Map');
});

test('hours stand there in whatever form the service keeps them', async () => {
  const data = [{ lun: '8h-12h' }, 'Sur RDV', [], ''].map((opening_hours, id) => ({
    id,
    name: `Relais ${id}`,
    opening_hours,
  }));
  interrupt((request) =>
    request.startsWith('GET /api/depots') ? Response.json({ success: true, data }) : undefined,
  );
  await openScreen('Depots', DepotsScreen);
  await screen.findByText('lun: 8h-12h');
  // The hours, and the badge.
  expect(screen.getAllByText('Sur RDV')).toHaveLength(2);
  expect(screen.getAllByText('Horaires NC')).toHaveLength(2);
  expect(screen.getAllByText('Horaires non précisées')).toHaveLength(2);
});

test('the service says whether a relay point is open, and the hours where it says nothing', async () => {
  const data = [{ is_open: 0 }, {}].map((row, id) => ({
    ...row,
    id,
    name: '',
    hours: '7j/7 0h-23h59',
  }));
  interrupt((request) =>
    request.startsWith('GET /api/depots') ? Response.json({ success: true, data }) : undefined,
  );
  await openScreen('Depots', DepotsScreen);
  await screen.findByText('Fermé');
  screen.getByText('Ouvert');
});
