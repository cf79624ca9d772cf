import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Camera, CameraView, type PermissionResponse } from 'expo-camera';
import { Linking } from 'react-native';

import type { ReceiverContact } from '../../../api/handovers';
import type { MainStackParams } from '../../../app/navigation/params';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { QRScanScreen } from './QRScanScreen';

// Only a phone has one.
jest.mock('expo-camera', () => ({
  CameraView: 'CameraView',
  Camera: { getCameraPermissionsAsync: async () => ({ granted: true }) },
}));

afterEach(() => jest.restoreAllMocks());

/** Opens the screen over two others, and gives what tells which are open. */
async function open(params: MainStackParams['QRScan']) {
  const navigation = await openScreen('QRScan', QRScanScreen, { params });
  await waitFor(() => expect(navigation.isReady()).toBe(true));
  const routes = [{ name: 'About' }, { name: 'Map' }, { name: 'QRScan', params }];
  act(() => navigation.reset({ index: 2, routes }));
  return () => navigation.getRootState()?.routes.map(({ name }) => name);
}

const findCamera = () => waitFor(() => screen.UNSAFE_getByType(CameraView));
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

test('a code in view is sent once, and counts when the service has said so', async () => {
  let reply: (answer: Response) => void = () => undefined;
  const asked = interrupt((request) =>
    request === 'POST /api/qr/scan' ? new Promise((resolve) => (reply = resolve)) : undefined,
  );
  const openRoutes = await open({ mode: 'auto-scan' });
  // A browser's camera goes on calling the first handler that it was given.
  const { onBarcodeScanned: read } = (await findCamera()).props;
  const readAgain = () => act(async () => read({ data: ' {"token":"abc"} ' }));
  await readAgain();
  await readAgain();
  screen.getByText('Vérification…');
  const scans = () => asked.filter((request) => request.includes('/qr/'));
  await waitFor(() => expect(scans()).toHaveLength(1));
  const data = { transferred: 1 };
  await act(async () => reply(Response.json({ success: true, message: 'Merci !', data })));
  screen.getByLabelText('Scan confirmé. Merci ! 1 livre transféré.');
  await readAgain();
  expect(scans()).toHaveLength(1);

  press(/^Terminer/);
  await new Promise((resolve) => setTimeout(resolve, 2700));
  expect(openRoutes()).toEqual(['About', 'Map']);
});

test('a refused code can be tried again, typed when it came by message', async () => {
  const answers = [
    () => Response.json({ success: false, message: 'Ce code est pour un autre membre.' }),
    () => Response.json({ success: false }, { status: 503 }),
    () => Response.json({ success: false, message: 'Ce code a expiré.' }),
    () => Response.json({ success: true }),
  ];
  interrupt((request) => (request.includes('/qr/scan') ? answers.shift()?.() : undefined));
  const openRoutes = await open({ mode: 'scan-batch' });
  const { onBarcodeScanned: read } = (await findCamera()).props;
  await act(async () => read({ data: ' ' }));
  press('Scanner à nouveau');
  await act(async () => read({ data: 'AB12' }));
  await screen.findByLabelText('Échec du scan. Ce code est pour un autre membre.');

  const type = (text: string) => {
    fireEvent.changeText(screen.getByLabelText('Saisir le code reçu'), text);
    press('Valider ce code saisi');
  };
  press('Réessayer le scan');
  screen.getByText('ou scanner en face à face');
  type('AB12');
  await screen.findByText(/^Erreur serveur/);
  press('Réessayer le scan');
  expect(screen.getByLabelText('Saisir le code reçu')).toHaveDisplayValue('AB12');
  press('Valider ce code saisi');
  await screen.findByText('Ce code a expiré.');
  press('Réessayer le scan');
  expect(screen.getByLabelText('Saisir le code reçu')).toHaveDisplayValue('');
  type('CD34');
  await screen.findByLabelText('Scan confirmé.');
  await waitFor(() => expect(openRoutes()).toEqual(['About', 'Map']));
});

test.each([
  [{ status: 'active' }, /^Scan confirmé/],
  [{ status: 'pending' }, /^Échec du scan/],
  // Handed over before this scan: the lost code was that of another book.
  [{ status: 'active', updated_at: '2025-01-01T10:00:00Z' }, /^Échec du scan/],
])('after a lost answer, a loan that is %j tells whether its code counted', async (loan, told) => {
  interrupt((request) => {
    if (request === 'POST /api/qr/scan') return Promise.reject(new TypeError('offline'));
    if (!request.startsWith('GET /api/borrows/mine')) return undefined;
    return Response.json({ success: true, data: [{ uuid: 'loan', ...loan }] });
  });
  await open({ mode: 'auto-scan', borrowUuid: 'loan' });
  const { onBarcodeScanned: read } = (await findCamera()).props;
  await act(async () => read({ data: 'AB12' }));
  await screen.findByLabelText(told, {}, { timeout: 5000 });
});

test.each([
  [() => new Response('<html>'), 'QR code invalide ou illisible.'],
  [() => new Response('', { status: 503 }), 'Erreur serveur (503). Veuillez réessayer.'],
  // It may have counted the first time.
  [
    () => Response.json({ success: false, message: 'Ce code a déjà servi.' }),
    "Ce code a déjà servi. Vérifiez si c'est déjà fait.",
  ],
])('after a lost answer, %s reads "%s"', async (next, message) => {
  const answers = [() => Promise.reject(new TypeError('offline')), next, next];
  interrupt((request) => (request.includes('/qr/scan') ? answers.shift()?.() : undefined));
  const openRoutes = await open({ mode: 'auto-scan' });
  const { onBarcodeScanned: read } = (await findCamera()).props;
  await act(async () => read({ data: 'AB12' }));
  await screen.findByLabelText(`Échec du scan. ${message}`, {}, { timeout: 5000 });
  press('Retour');
  expect(openRoutes()).toEqual(['About', 'Map']);
});

test('a code that is scanned again while its first answer is on the way is not refused as used', async () => {
  let reply: (answer: Response) => void = () => undefined;
  const answers = [
    () => new Promise<Response>((resolve) => (reply = resolve)),
    () => Response.json({ success: false, message: 'Ce code a déjà servi.' }),
  ];
  interrupt((request) => (request === 'POST /api/qr/scan' ? answers.shift()?.() : undefined));
  const scan = async () => {
    const { onBarcodeScanned: read } = (await findCamera()).props;
    await act(async () => read({ data: 'AB12' }));
  };
  const params = { mode: 'auto-scan' };
  const navigation = await openScreen('QRScan', QRScanScreen, { params, from: 'About' });
  await scan();
  press('Annuler');
  expect(navigation.getCurrentRoute()?.name).toBe('About');
  act(() => navigation.navigate('QRScan', params));
  await scan();
  await act(async () => reply(Response.json({ success: true })));
  await screen.findByText('Confirmé !', {}, { timeout: 3000 });
});

test('behind another page the camera confirms nothing', async () => {
  const params = { mode: 'auto-scan' };
  const navigation = await openScreen('QRScan', QRScanScreen, { params });
  await findCamera();
  act(() => navigation.navigate('Map'));
  expect(screen.UNSAFE_queryByType(CameraView)).toBeNull();
  act(() => navigation.goBack());
  await findCamera();
});

test('without the camera, the code of a parcel or a lot can be typed in all the same', async () => {
  const refused = { granted: false, canAskAgain: false } as PermissionResponse;
  jest.spyOn(Camera, 'getCameraPermissionsAsync').mockResolvedValue(refused);
  interrupt((request) => {
    if (request === 'POST /api/transfers/validate')
      return Response.json({ success: false, message: 'Code inconnu.' });
    return request === 'POST /api/qr/scan' ? Response.json({ success: true }) : undefined;
  });
  await open({ mode: 'transfer_parcel' });
  fireEvent.press(await screen.findByRole('button', { name: 'Saisir le code reçu' }));
  expect(screen.getByRole('button', { name: 'Valider ce code saisi' })).toBeDisabled();
  reads('Validation colis — saisir le code | Saisissez le code court reçu par message');
  expect(screen.queryByText('ou scanner en face à face')).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Saisir le code reçu'), 'AB12CD');
  press('Valider ce code saisi');
  await screen.findByText('Confirmé !');
  expect(bodiesOf('POST')).toEqual(
    expect.arrayContaining([{ transferCode: 'AB12CD' }, { token: 'AB12CD' }]),
  );
});

const FAILURE = 'Erreur lors de la génération du QR.';
const code = { token: 'AB12', expiresAt: '2025-03-05T11:05:00Z' };

test.each<[params: MainStackParams['QRScan'], requests: number, shown: string]>([
  [
    { mode: 'borrow_handover', qrData: code, bookTitle: 'Candide', instruction: 'Pour Soa.' },
    0,
    `Annuler | QR remise emprunt — à montrer | Candide | Pour Soa. | Code de confirmation | AB12 |
     Valide jusqu'au 5 mars 14:05 | Copier le code`,
  ],
  [{ mode: 'borrow_handover', qrData: {}, borrowUuid: 'l' }, 0, FAILURE],
  [{ mode: 'return_handover' }, 0, FAILURE],
  [{ mode: 'batch-send' }, 0, FAILURE],
  [{ mode: 'batch-receive', batchUuid: 'b' }, 1, FAILURE],
])('%j', async (params, requests, shown) => {
  const asked = interrupt((request) =>
    request.includes('/qr/') ? Response.json({ success: false, data: code }) : undefined,
  );
  await openScreen('QRScan', QRScanScreen, { params });
  await screen.findByText(/^(AB12|Erreur lors)/);
  reads(shown);
  expect(asked.filter((request) => request.includes('/qr/'))).toHaveLength(requests);
});

const place = { address: 'Lot 4', city: 'Ivato', latitude: '0', longitude: '47.5' };

test.each<[contact: ReceiverContact, best: string | null, opened: string | undefined]>([
  [{ depotName: 'Relais Ivato', latitude: 1, longitude: 2 }, null, undefined],
  [{ city: 'Ivato' }, null, undefined],
  [{ phone: '034 *#', email: 'a@b.mg' }, 'Appeler', 'tel:034'],
  [{ email: 'a?b@c.mg' }, 'Envoyer un email', 'mailto:a%3Fb@c.mg'],
])('the receiver %j', async (receiverContact, best, opened) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('no such app'));
  const params = { mode: 'return_handover', qrData: { ...code, receiverContact } };
  await openScreen('QRScan', QRScanScreen, { params });
  await screen.findByText('AB12');
  if (best) press('Contacter Récepteur');
  expect(screen.queryByText('Voir sur la carte')).toBeNull();
  expect(openURL.mock.lastCall?.[0]).toBe(opened);
});

test('a receiver can be found on the map, and written to', async () => {
  const receiver = { receiverContact: place, receiverName: 'Lova', receiverUserUuid: 'u' };
  const params = { mode: 'return_handover', borrowUuid: 'l', qrData: { ...receiver, qr: code } };
  const navigation = await openScreen('QRScan', QRScanScreen, { params });
  const onMap = await screen.findByLabelText('Voir la position de Lova sur la carte');
  reads('Lova | Lot 4, Ivato | Voir sur la carte | Contacter (message)');
  fireEvent.press(onMap);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Map',
    params: { focusLat: 0, focusLng: 47.5, focusLabel: 'Lova', focusSub: 'Lot 4, Ivato' },
  });
  act(() => navigation.goBack());
  press('Contacter Lova');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'Conversation',
      params: { userUuid: 'u', userName: 'Lova', context: 'book', bookUuid: 'l' },
    }),
  );
});

test('the code of a batch goes to the other relay by message', async () => {
  const link = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  const data = { ...code, fromDepot: 'Relais Ivato', toDepot: 'Relais Isotry', itemCount: 1 };
  interrupt((request) =>
    request.includes('/qr/') ? Response.json({ success: true, data }) : undefined,
  );
  const params = { mode: 'batch-send', batchUuid: 'b' };
  await openScreen('QRScan', QRScanScreen, { params });
  await screen.findByText('AB12');
  reads("Annuler | QR d'envoi — lot de livres | Code de confirmation | AB12");
  screen.getByText(/^Transmettez ce code au relais destinataire/);
  reads('WhatsApp | SMS | Relais Ivato | Relais Isotry | 1 livre');
  for (const way of [/WhatsApp$/, /SMS$/]) {
    link.mockClear();
    press(way);
    await waitFor(() => expect(link.mock.lastCall?.[0]).toContain('AB12'));
  }
});
