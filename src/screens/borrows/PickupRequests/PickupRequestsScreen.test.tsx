import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { Borrow } from '../../../api/borrows';
import { tellChanged } from '../../../api/client/reloads';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { PickupRequestsScreen } from './PickupRequestsScreen';

const RELAY = '034 00 000 03';

const open = (phone?: string) => openScreen('PickupRequests', PickupRequestsScreen, { phone });
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test('the code is asked for once, at the relay point, and shown', async () => {
  let answer = () => undefined as void;
  const code = { success: true, data: { token: 'AB12' } };
  const asked = interrupt((request) =>
    request.endsWith('-handover')
      ? new Promise((resolve) => (answer = () => resolve(Response.json(code))))
      : undefined,
  );
  const navigation = await open(RELAY);
  const name = 'Générer le QR de remise pour Flore des Hautes Terres';
  await screen.findByLabelText(name);
  screen.getAllByText('Récupération au point relais');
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
        borrowUuid: expect.any(String),
        qrData: { token: 'AB12' },
        instruction: expect.stringContaining('point relais'),
        bookTitle: 'Flore des Hautes Terres',
      },
    }),
  );
  expect(codes()).toHaveLength(1);
});

test('requests come from the second place when the first fails, and stay when both do', async () => {
  const rows: Borrow[] = [
    { uuid: '1', status: 'pending', borrower_city: 'Ivato', holder_unavailable_at: 'yes' },
    {
      uuid: '2',
      status: 'pending',
      title: 'Candide',
      author: 'Voltaire',
      created_at: '2025-03-05T11:05:00Z',
      depot_name: 'Relais Ivandry',
      borrower_name: 'Lova',
      borrower_uuid: 'u',
      borrower_phone: '034 00 000 97',
      borrower_city: 'Ivato',
    },
  ];
  const refused = { success: false, message: 'Service en pause.' };
  let isDown = true;
  const codes = [
    { success: false, message: 'Déjà remis.' },
    { success: true, data: { token: 'AB12' } },
  ];
  interrupt((request) => {
    if (request === 'POST /api/qr/borrows/2/peer-handover') return Response.json(codes.shift());
    if (request.includes('/incoming-requests')) return Response.json({ success: false });
    if (!request.includes('/requests?')) return undefined;
    return Response.json(isDown ? refused : { success: true, data: rows });
  });
  const navigation = await open();
  await screen.findByText('Service en pause.');
  isDown = false;
  press('Réessayer');
  await screen.findByText("Suivi par l'admin");
  reads(`
    Livre sans titre | Emprunteur inconnu | Ivato | Remise en main propre | Suivi par l'admin`);
  reads(`
    Candide | Voltaire | Lova | 034 00 000 97 | Ivato | Contacter |
    Demandé le 05 mars 2025 | Relais Ivandry | Remise en main propre |
    Générer QR de remise | Pas en ce moment`);
  expect(screen.getAllByRole('button', { name: /^Pas en ce moment/ })).toHaveLength(1);
  press('Pas en ce moment — Candide');
  await screen.findByText(/Lova ne perd pas sa place/);
  press('Annuler');
  press('Générer le QR de remise pour Candide');
  await screen.findByText('Déjà remis.');

  isDown = true;
  press('Générer le QR de remise pour Candide');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      borrowUuid: '2',
      instruction: 'Montrez ce QR à Lova lors de la remise physique.',
      bookTitle: 'Candide',
    }),
  );
  act(() => navigation.goBack());
  await waitFor(() => screen.getByText('Candide'));
  isDown = false;
  rows.length = 0;
  await act(async () => tellChanged('loans'));
  await screen.findByText('Aucune demande en attente');
});
