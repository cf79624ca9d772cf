import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { borrows, type Borrow, type Reservation } from '../../../api/borrows';
import { tellChanged } from '../../../api/client/reloads';
import { handovers } from '../../../api/handovers';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { BORROWED, HOLDER, confirm, findRow, inDays, loans, open, press, say } from './testHelpers';

afterEach(() => jest.restoreAllMocks());

test('a request is taken back once the service agrees, and asked for once', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  let agree = () => undefined as void;
  const agreed = new Promise<void>((resolve) => (agree = resolve));
  const replies = [() => Response.json({ success: false, message: 'Déjà remis.' })];
  const asked = interrupt((request, answer) =>
    request.endsWith('/cancel') ? (replies.pop()?.() ?? agreed.then(answer)) : undefined,
  );
  await open();
  const name = "Annuler la demande d'emprunt pour Flore des Hautes Terres";
  await press(name);
  expect(dialog.mock.lastCall?.[1]).toMatch(/pour « Flore des Hautes Terres » \?/);
  confirm(dialog);
  await screen.findByText('Déjà remis.');
  // The refusal tells that the page is out of date.
  const loadings = () => asked.filter((request) => request.includes('/reservations/mine'));
  await waitFor(() => expect(loadings()).toHaveLength(2));

  await press(name);
  confirm(dialog);
  confirm(dialog);
  expect(screen.getByRole('button', { name: 'Annulation en cours…' })).toBeDisabled();
  expect(screen.getByRole('button', { name: /^Annuler .* Les Fleurs du mal$/ })).toBeDisabled();
  expect(screen.queryByText('Demande annulée.')).toBeNull();
  agree();
  await screen.findByText('Demande annulée.');
  await waitFor(() => expect(screen.queryByRole('button', { name })).toBeNull());
  expect(asked.filter((request) => request.endsWith('/cancel'))).toHaveLength(2);
});

test('a reservation is confirmed when its turn has come, and another one given up', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const reservation = {
    author: 'Voltaire',
    owner_name: 'Lova',
    created_at: '2025-03-05T11:05:00Z',
  };
  const rows: Reservation[] = [
    { ...reservation, uuid: 'w', status: 'waiting', title: 'Zadig', queue_position: 2 },
    { ...reservation, uuid: 'e', status: 'expired', title: 'Micromégas' },
    {
      ...reservation,
      uuid: 'c',
      status: 'confirmed',
      title: 'Candide',
      queue_position: 1,
      expires_at: new Date(Date.now() + 4.5 * 3_600_000).toISOString(),
    },
    {
      ...reservation,
      uuid: 'm',
      status: 'confirmed',
      title: 'Memnon',
      expires_at: '2025-03-07T11:05:00Z',
    },
  ];
  // Both rows are to go at once: the lists that load again never come.
  const lists = [() => say({ 'reservations/mine': rows })('GET /api/reservations/mine')];
  const answers: (() => void)[] = [];
  const asked = interrupt((request) => {
    if (request === 'GET /api/reservations/mine')
      return lists.pop()?.() ?? new Promise(() => undefined);
    return request.startsWith('PATCH /api/reservations')
      ? new Promise((resolve) => answers.push(() => resolve(Response.json({ success: true }))))
      : undefined;
  });
  await open();
  const CONFIRM = `Confirmer l'emprunt de "Candide"`;
  await findRow(`
    C'est votre tour ! · 5h pour confirmer |
    Candide | Voltaire | Propriétaire : Lova | Confirmée | #1 | file |
    Réservé le 5 mars 2025 | Confirmer l'emprunt | Annuler`);
  reads(`
    Zadig | Voltaire | Propriétaire : Lova | En attente | #2 | file |
    1 membre devant vous dans la file. | Réservé le 5 mars 2025 | Annuler`);
  reads("C'est votre tour ! · Délai expiré | Memnon");
  screen.getByText('Réservations en file (3)');
  act(() => connect(false));
  const name = /^(Confirmer l'emprunt|Annuler la réservation) .*hors connexion\)$/;
  expect(screen.getAllByRole('button', { name, disabled: true })).toHaveLength(5);
  act(() => connect(true));
  await press(CONFIRM);
  expect(screen.getByRole('button', { name: `${CONFIRM} — chargement` })).toBeDisabled();
  const giveUp = screen.getByRole('button', { name: 'Annuler la réservation de "Zadig"' });
  fireEvent.press(giveUp);
  expect(dialog.mock.lastCall?.[1]).toMatch(/pour « Zadig » \?/);
  confirm(dialog);
  await waitFor(() => expect(answers).toHaveLength(2));
  await act(async () => answers[0]!());
  await screen.findByText(/Réservation confirmée — emprunt créé !/);
  await findRow("Réservations en file (2) | C'est votre tour ! · Délai expiré | Memnon");
  await act(async () => answers[1]!());
  await screen.findByText('Réservation annulée');
  await screen.findByText('Réservations en file (1)');
  expect(screen.queryByText('Zadig')).toBeNull();
  expect(asked).toEqual(
    expect.arrayContaining([
      'PATCH /api/reservations/c/confirm',
      'PATCH /api/reservations/w/cancel',
    ]),
  );
});

test('a request tells who asks, and the code that hands the book over is theirs', async () => {
  const rows: Partial<Borrow>[] = [
    {
      uuid: 'q',
      title: 'Candide',
      author: 'Voltaire',
      created_at: inDays(-1),
      depot_name: 'Relais Ivandry',
      borrower_name: 'Soa Rabe',
      borrower_user_uuid: 'u',
      borrower_phone: '034 00 000 97',
      borrower_address: 'Lot 4',
      borrower_city: 'Ivato',
      borrower_message: 'Samedi matin ?',
    },
    { uuid: 'p', title: 'Zadig', holder_unavailable_at: '2025-03-05T11:05:00Z' },
  ];
  let answer = () => undefined as void;
  const said = say({ 'borrows/incoming-requests': rows });
  const asked = interrupt((request) =>
    request === 'POST /api/qr/borrows/q/peer-handover'
      ? new Promise((resolve) => {
          const data = { token: 'AB12' };
          answer = () => resolve(Response.json({ success: true, data }));
        })
      : said(request),
  );
  const navigation = await open(HOLDER);
  await findRow(`
    Candide | Voltaire | depuis 1 j |
    S | Soa Rabe | Relais Ivandry | 034 00 000 97 | Lot 4, Ivato | Contacter |
    « Samedi matin ? » | QR de remise | Pas en ce moment`);
  reads(`
    Zadig | M | Membre | Suivi par l'admin |
    Transmise à l'admin — vous pouvez toujours remettre le livre via QR | QR de remise`);
  expect(screen.queryByRole('button', { name: 'Pas en ce moment — Zadig' })).toBeNull();
  await press('QR de remise — Candide');
  expect(screen.getByRole('button', { name: 'QR de remise — Zadig' })).toBeDisabled();
  await waitFor(() => expect(asked).toContain('POST /api/qr/borrows/q/peer-handover'));
  await act(async () => answer());
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      mode: 'borrow_handover',
      borrowUuid: 'q',
      qrData: { token: 'AB12' },
      instruction: 'Montrez ce QR à Soa Rabe pour confirmer la remise.',
      bookTitle: 'Candide',
    }),
  );
  act(() => navigation.goBack());
  await press('Contacter Soa Rabe par message');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      userUuid: 'u',
      userName: 'Soa Rabe',
      prefillMessage: 'Bonjour Soa Rabe, au sujet du livre « Candide » par Voltaire. ',
    }),
  );
  act(() => navigation.goBack());
  await press('Pas en ce moment — Candide');
  await screen.findByText(/^Soa ne perd pas sa place/);
  await press('Fermer la fenêtre');

  await press('Rechercher dans mes livres');
  const field = screen.getByPlaceholderText(/^Rechercher un livre/);
  fireEvent.changeText(field, ' ');
  screen.getByText('Demandes reçues (2)');
  screen.getByText("Saisir le code d'un colis reçu");
  fireEvent.changeText(field, 'soa');
  await findRow('Demandes reçues (1) | Candide');
  await press('Fermer la recherche');
  await screen.findByText('Demandes reçues (2)');
});

test('loans stay when the service has too much to do, and the page says so until it answers', async () => {
  let isBusy = false;
  interrupt((request) =>
    isBusy && request.startsWith('GET /api/borrows/mine')
      ? Response.json({ success: false }, { status: 429 })
      : loans({ ...BORROWED, status: 'active' })(request),
  );
  await open();
  await screen.findByText('Candide');
  isBusy = true;
  await act(async () => tellChanged('loans'));
  await screen.findByText(/^Impossible de charger vos emprunts\./);
  screen.getByText('Candide');
  isBusy = false;
  await act(async () => tellChanged('loans'));
  await waitFor(() => expect(screen.queryByText(/^Impossible de charger/)).toBeNull());

  // Closing the notice loads the lists again: it returns while they fail.
  isBusy = true;
  await act(async () => tellChanged('loans'));
  await screen.findByText(/^Impossible de charger vos emprunts\./);
  await press('Fermer le message');
  expect(screen.queryByText(/^Impossible de charger/)).toBeNull();
  await screen.findByText(/^Impossible de charger vos emprunts\./);
  isBusy = false;
  await press('Fermer le message');
  await act(() => new Promise((settled) => setTimeout(settled, 500)));
  expect(screen.queryByText(/^Impossible de charger/)).toBeNull();
});

test('a code that comes late pulls nobody away', async () => {
  const answers: (() => Promise<void>)[] = [];
  interrupt((request, ask) =>
    request.endsWith('/peer-handover')
      ? new Promise((resolve) => answers.push(async () => resolve(await ask())))
      : undefined,
  );
  const navigation = await open(HOLDER);
  const askForCode = async (goOn = () => undefined as void | Promise<void>) => {
    await press('QR de remise — Les Fleurs du mal');
    await waitFor(() => expect(answers).toHaveLength(1));
    await goOn();
    await act(async () => answers.pop()?.());
  };
  await askForCode(() => act(() => navigation.navigate('Map')));
  expect(navigation.getCurrentRoute()?.name).toBe('Map');
  act(() => navigation.goBack());
  await askForCode(() => press(/^Details de Alice/));
  expect(navigation.getCurrentRoute()?.name).toBe('Borrows');
  await press('Fermer');
  await waitFor(() => expect(screen.queryByText('Détails du livre')).toBeNull());
  await askForCode();
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('QRScan'));
});

test('what was scanned shows at once, also when the answer comes after the member is back', async () => {
  const asked = interrupt();
  const navigation = await open();
  const loadings = () => asked.filter((request) => request.includes('/borrows/mine')).length;
  await press(/^Scanner le QR de remise pour Flore/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: { mode: 'auto-scan', borrowUuid: expect.any(String) },
    }),
  );
  act(() => navigation.goBack());
  expect(loadings()).toBe(1);
  await act(() => handovers.scan('AB12'));
  await waitFor(() => expect(loadings()).toBe(2));
  fireEvent.press(screen.getByText("Saisir le code d'un colis reçu"));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'QRScan',
    params: { mode: 'transfer_parcel' },
  });
});

test('a request that the phone kept shows as soon as it is sent', async () => {
  const replies = [() => Promise.reject(new TypeError('offline'))];
  interrupt((request) => (request === 'POST /api/borrows' ? replies.pop()?.() : undefined));
  await open();
  await screen.findByText(/^En attente de remise/);
  const request = { bookUuid: 'b0000000-0000-4000-8000-000000000007', dueDays: 14 };
  await expect(borrows.request(request)).rejects.toThrow('mise en file');
  await act(() => flushOfflineQueue());
  await screen.findByRole('button', { name: /^Annuler la demande d'emprunt pour Candide/ });
});
