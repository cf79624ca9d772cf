import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { Borrow } from '../../../api/borrows';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { PickupRequestsScreen } from './PickupRequestsScreen';

const RELAY = '034 00 000 03';

const open = (phone?: string) => openScreen('PickupRequests', PickupRequestsScreen, { phone });
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test('the code is asked for once, at the relay point, and shown', async () => {
  let answer = () => undefined as void;
  const asked = interrupt((request, ask) =>
    request.endsWith('-handover')
      ? new Promise((resolve) => (answer = () => resolve(ask())))
      : undefined,
  );
  const navigation = await open(RELAY);
  const name = 'Générer le QR de remise pour Flore des Hautes Terres';
  await screen.findByLabelText(name);
  press(name);
  press(`${name} — chargement`);
  screen.getByText('Génération…');
  const codes = () => asked.filter((request) => request.endsWith('/relay-handover'));
  await waitFor(() => expect(codes()).toHaveLength(1));
  await act(async () => answer());
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: {
        mode: 'peer-handover',
        qrData: { token: expect.any(String) },
        bookTitle: 'Flore des Hautes Terres',
      },
    }),
  );
  expect(codes()).toHaveLength(1);
});

test('requests come from the second place when the first fails, and stay when both do', async () => {
  const rows: Borrow[] = [
    { uuid: '1', status: 'pending', borrower_city: 'Ivato', holder_unavailable_at: 'yes' },
    { uuid: '2', status: 'pending', title: 'Candide', borrower_name: 'Lova' },
  ];
  const refused = { success: false, message: 'Service en pause.' };
  let isDown = true;
  interrupt((request) => {
    if (request.includes('/incoming-requests')) return Response.json({ success: false });
    if (!request.includes('/requests?')) return undefined;
    return Response.json(isDown ? refused : { success: true, data: rows });
  });
  const navigation = await open();
  await screen.findByText('Service en pause.');
  isDown = false;
  press('Réessayer');
  await screen.findByText("Suivi par l'admin");
  screen.getByText('Livre sans titre');
  expect(screen.getAllByRole('button', { name: /^Pas en ce moment/ })).toHaveLength(1);
  press('Pas en ce moment — Candide');
  await screen.findByText(/Lova ne perd pas sa place/);
  press('Annuler');

  isDown = true;
  act(() => navigation.navigate('Map'));
  act(() => navigation.goBack());
  await waitFor(() => screen.getByText('Candide'));
});
