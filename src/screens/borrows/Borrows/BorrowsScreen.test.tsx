import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Alert } from 'react-native';

import type { BookQueue, QueueRow } from '../../../api/books';
import { borrows, type Borrow, type Reservation } from '../../../api/borrows';
import { tellChanged } from '../../../api/client/reloads';
import { handovers } from '../../../api/handovers';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { bodiesOf } from '../../../testing/bodiesOf';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BorrowsScreen } from './BorrowsScreen';

const HOLDER = '034 00 000 02';
const RELAY = '034 00 000 03';

const open = (phone?: string) => openScreen('Borrows', BorrowsScreen, { phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000 - 60_000).toISOString();
const confirm = (dialog: jest.SpyInstance) =>
  act(() => void dialog.mock.lastCall?.[2]?.at(-1)?.onPress?.());
const findRow = (texts: string) => waitFor(() => reads(texts));
/** What the service says, by the beginning of a request's path. */
const say = (answers: Record<string, unknown>) => (request: string) => {
  const path = Object.keys(answers).find((start) => request.startsWith(`GET /api/${start}`));
  return path ? Response.json({ success: true, data: answers[path] }) : undefined;
};

afterEach(() => jest.restoreAllMocks());

const BORROWED: Partial<Borrow> = {
  uuid: 'l',
  book: { uuid: 'b', title: 'Candide', author: 'Voltaire' },
  owner_uuid: 'o',
  owner_name: 'Lova',
  holder_phone: '034 00 000 98',
  due_date: inDays(10),
};
/** The service says that these are the member's own. */
const loans =
  (...data: object[]) =>
  (request: string) =>
    request === 'GET /api/borrows/mine?limit=100'
      ? Response.json({ success: true, data })
      : undefined;
const PASS_ON = 'Transférer au suivant';
const RELAY_POINT = 'Rendre à un Point Relais';
const CONTACT = 'Contacter Lova';
const EXTEND = 'Demander une extension';
const CODE = 'Afficher le QR de retour';

test.each<[loan: Partial<Borrow>, card: string, sheet: string, choices: string[]]>([
  [
    { status: 'active', queue_count: null },
    'Candide | Voltaire | Prêté par Lova | 10j | restants | Rendre au relais',
    '10 jours restants | Que voulez-vous faire ? | ② Rendre le livre à un Point Relais',
    [RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'active', queue_count: 2, days_left: 3 },
    `Plus que 3j avant l'échéance | Pensez à le passer au suivant. |
     Candide | Voltaire | Prêté par Lova | 3j | restants |
     Transférer au suivant | Relais disponibles à une date`,
    `3 jours restants | Que voulez-vous faire ? |
     ① Transférer au membre suivant dans la file (2 en attente)`,
    [PASS_ON, RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'overdue', queue_count: 1, days_left: -2, is_retroactive: 1, holder_is_org: 1 },
    `En retard de 2j | Pensez à le passer au suivant. | Prêt rétroactif — déclaré a posteriori |
     Candide | Voltaire | Prêté par Lova | 2j | de retard |
     Transférer au suivant | Relais disponibles à une date`,
    `En retard de 2j | Que voulez-vous faire ? |
     ① Transférer au membre suivant dans la file (1 en attente)`,
    [PASS_ON, RELAY_POINT, EXTEND],
  ],
  [
    { status: 'relay_pending', queue_count: 1, relay_deadline: '2025-03-05T11:05:00Z' },
    `Délai de grâce — déposez avant le 5 mars |
     Candide | Voltaire | Prêté par Lova | 0j | relais |
     Rendre au relais | Relais disponibles à une date`,
    "Que voulez-vous faire ? | ② Déposer au Point Relais (file d'attente en cours)",
    [RELAY_POINT, CONTACT],
  ],
  [
    { status: 'return_pending', queue_count: 0, due_date: null, pickup_depot_id: 4 },
    `Ce livre est disponible dans un point relais — récupérez-le directement |
     Candide | Voltaire | Prêté par Lova | 14j | restants |
     Rendre au relais | Relais disponibles à une date`,
    'Que voulez-vous faire ? | Afficher le QR de retour (déjà généré)',
    [CODE, CONTACT],
  ],
])('a loan that is %j', async (loan, card, sheetTexts, choices) => {
  interrupt(loans({ ...BORROWED, ...loan }));
  await open();
  await findRow(`A rendre (1) | ${card}`);
  await press('Actions pour Candide');
  const sheet = within((await screen.findByText('Que voulez-vous faire ?')).parent!.parent!);
  await findRow(`Candide | Voltaire | Détenu par: Lova | 034 00 000 98 | ${sheetTexts}`);
  const offered = sheet.getAllByRole('button').map(({ props }) => props.accessibilityLabel);
  expect(offered).toEqual(choices);
});

test('a return code is shown again once the service gives it', async () => {
  const answers = [
    Response.json({ success: false }, { status: 503 }),
    Response.json({ success: true, data: { qr: null } }),
    Response.json({ success: true, data: { qr: { token: 'AB12' } } }),
  ];
  const asked = interrupt((request) =>
    request.endsWith('/return-qr')
      ? answers.shift()
      : loans({ ...BORROWED, status: 'return_pending' })(request),
  );
  const navigation = await open();
  await press('Actions pour Candide');
  await press(CODE);
  await screen.findByText(/^Erreur serveur/);
  const codes = () => asked.filter((request) => request.endsWith('/return-qr'));
  await press(CODE);
  await waitFor(() => expect(codes()).toHaveLength(2));
  await press(CODE);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: { mode: 'return_handover', borrowUuid: 'l', qrData: { token: 'AB12' } },
    }),
  );
});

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

test('a book goes back by a code, once the service gives it', async () => {
  type Reply = () => Response | Promise<Response>;
  let reply: Reply = () => Response.json({ success: false, message: 'Ce relais est complet.' });
  const earlier = { success: true, data: { qr: { token: 'for another receiver' } } };
  interrupt((request) => {
    if (request.endsWith('/return-qr')) return Response.json(earlier);
    return request.endsWith('/return') ? reply() : undefined;
  });
  const navigation = await open();
  await press('Actions pour Le Comte de Monte-Cristo');
  fireEvent.press((await screen.findAllByRole('radio'))[0]!);
  await press(/^Générer le QR de retour/);
  await screen.findByText('Ce relais est complet.');
  expect(navigation.getCurrentRoute()?.name).toBe('Borrows');

  const data = { token: 'T', redirectedFromOrg: true, receiverName: 'Relais Ivandry' };
  reply = () => Response.json({ success: true, data });
  await press(/^Générer le QR de retour/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: { mode: 'return_handover', qrData: data, bookTitle: 'Le Comte de Monte-Cristo' },
    }),
  );
  await screen.findByText(/^Retour redirigé vers Relais Ivandry/);
});

test('a loan is passed on, and a question about a request goes to whoever has the book', async () => {
  const request = {
    ...BORROWED,
    uuid: 'r',
    status: 'pending',
    queue_position: 2,
    holder_uuid: 'h',
    holder_name: 'Hery',
    holder_unavailable_at: '2025-03-05T11:05:00Z',
  };
  const unnamed = { uuid: 's', status: 'pending', holder_uuid: 'i', title: 'Zadig' };
  const own = loans({ ...BORROWED, status: 'active', queue_count: 1 }, request, unnamed);
  const data = { token: 'AB12', nextBorrowUuid: 'n', nextBorrowerName: 'Soa' };
  interrupt((asked) =>
    asked === 'POST /api/borrows/l/transfer-to-next-qr'
      ? Response.json({ success: true, data })
      : own(asked),
  );
  const navigation = await open();
  await press('Actions pour Candide');
  const waiting = `Le detenteur va vous montrer un QR code. Scannez-le pour recevoir le livre. |
    Scanner le QR de remise | Annuler la demande`;
  await findRow(`
    Candide | Position #2 en file |
    Suivi par l'admin | L'administrateur cherche une solution — votre place est conservée. |
    ${waiting} | H | Hery | 034 00 000 98 | Contacter`);
  reads(`Zadig | ${waiting}`);
  screen.getByRole('button', { name: 'Contacter le détenteur' });
  await press('Générer le QR de transfert');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      mode: 'borrow_handover',
      borrowUuid: 'n',
      qrData: { token: 'AB12' },
      instruction: 'Montrez ce QR à Soa pour confirmer le transfert du livre.',
      bookTitle: 'Candide',
    }),
  );
  act(() => navigation.goBack());
  await press('Contacter Hery');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      userUuid: 'h',
      prefillMessage: 'Bonjour Hery, au sujet du livre « Candide » par Voltaire. ',
    }),
  );
  act(() => navigation.goBack());
  await press('Actions pour Candide');
  await press(RELAY_POINT);
  await screen.findByText('Retourner le livre');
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

test('a held book tells who waits for it, and a member who does not come is passed over', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const book = {
    uuid: 'b',
    title: 'Candide',
    author: 'Voltaire',
    genre: 'Conte',
    copy_count: 1,
    active_borrows: 2,
    has_borrowed_returned: 1,
  };
  const unnamed: QueueRow[] = [3, 4, 5, 6, 7].map((place) => ({
    status: 'waiting',
    queue_position: place,
  }));
  const queue: BookQueue = {
    totalInQueue: 7,
    userPosition: null,
    estimatedDate: null,
    copiesAvailable: 0,
    canSkipQueue: 1,
    queueMembers: [
      {
        borrow_uuid: 'r',
        borrower_uuid: 'u',
        status: 'confirmed',
        queue_position: 1,
        borrower_name: 'Soa',
        borrower_phone: '034 00 000 97',
        borrower_city: 'Ivato',
        queue_expires_at: '2025-03-05T11:05:00Z',
        can_skip: 1,
      },
      { borrower_uuid: 'v', status: 'waiting', queue_position: 2, borrower_name: 'Hery' },
      ...unnamed,
    ],
  };
  const handover = {
    uuid: 'h',
    status: 'pending',
    book_uuid: 'b',
    title: 'Candide',
    created_at: '2025-03-05T11:05:00Z',
    borrower_name: 'Noro',
    borrower_uuid: 'n',
    borrower_phone: '034 00 000 96',
    borrower_city: 'Isotry',
  };
  let answer = () => undefined as void;
  const refusals = [Response.json({ success: false, message: 'Soa est en route.' })];
  const said = say({
    'books/mine': [book],
    'books/b/queue': queue,
    'borrows/requests': [handover],
  });
  const asked = interrupt((request) => {
    if (request === 'POST /api/qr/borrows/h/peer-handover')
      return Response.json({ success: true, data: { token: 'AB12' } });
    if (request !== 'POST /api/reservations/r/skip') return said(request);
    return (
      refusals.pop() ??
      new Promise((resolve) => {
        const data = { nextNotified: 1 };
        answer = () => resolve(Response.json({ success: true, data }));
      })
    );
  });
  const navigation = await open(HOLDER);
  await findRow('Candide | Voltaire | 1 demande de remise | A remettre');
  await press(/^Details de Candide/);
  await findRow('Détails du livre | Candide | Voltaire | Emprunté');
  reads('Conte | 1 exemplaire actif | 2 emprunts en cours');
  await findRow("File d'attente | ⏳ 7 membres en attente de ce livre.");
  reads(`
    S | Suivant | #1 — Soa | Réservé · expire le 5 mars 14:05 |
    Ivato | 034 00 000 97 | Passer | Contacter`);
  reads('H | #2 — Hery | En attente | Contacter');
  reads('#3 — Membre | #4 — Membre | #5 — Membre | + 2 autre(s)…');
  reads(`
    Demandeur(s) en attente (1) |
    N | Noro | 034 00 000 96 | Isotry | 5 mars | Contacter | QR de remise`);
  expect(screen.queryByRole('button', { name: 'Déclarer Candide indisponible' })).toBeNull();
  for (const [name, news] of [
    ['Hery', "Vous êtes en file d'attente pour ce livre. "],
    ['Soa', 'Votre réservation est confirmée — quand souhaitez-vous récupérer le livre ? '],
  ]) {
    await press(`Contacter ${name}`);
    const about = `Bonjour ${name}, au sujet du livre « Candide » par Voltaire. `;
    await waitFor(() =>
      expect(navigation.getCurrentRoute()?.params).toMatchObject({
        userName: name,
        prefillMessage: about + news,
      }),
    );
    act(() => navigation.goBack());
    await press(/^Details de Candide/);
  }
  await press(/^Passer Soa/);
  confirm(dialog);
  await screen.findByText('Soa est en route.');
  await press(/^Passer Soa/);
  expect(dialog.mock.lastCall?.[1]).toMatch(
    /^Soa perdra sa réservation de « Candide » .* expire le 5 mars 14:05\.$/,
  );
  confirm(dialog);
  expect(screen.getByRole('button', { name: /^Passer Soa/ })).toBeDisabled();
  const skips = () => asked.filter((request) => request.endsWith('/r/skip'));
  await waitFor(() => expect(skips()).toHaveLength(2));
  Object.assign(queue, { totalInQueue: 0, copiesAvailable: 2, queueMembers: [] });
  await act(async () => answer());
  await screen.findByText('Réservation passée — le membre suivant a été notifié.');
  await screen.findByText(/^✓ 2 exemplaires disponibles/);

  await press('Publier une revue de lecture pour Candide');
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'BookReview',
    params: { book: { uuid: 'b', title: 'Candide', has_borrowed_returned: true } },
  });
  act(() => navigation.goBack());
  await press(/^Details de Candide/);
  await press('Générer le QR de remise pour Noro');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      mode: 'borrow_handover',
      borrowUuid: 'h',
      instruction: 'Montrez ce QR à Noro pour confirmer la remise.',
    }),
  );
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

test('two loans are extended side by side, and a request without a network waits', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const book = { uuid: 'c', title: 'Zadig', author: 'Voltaire' };
  const other = { ...BORROWED, uuid: 'm', book, due_date: inDays(0), queue_count: 1 };
  const answers: (() => void)[] = [];
  let isCut = false;
  interrupt((request) => {
    if (!request.endsWith('/extend'))
      return loans({ ...BORROWED, status: 'active' }, { ...other, status: 'overdue' })(request);
    return isCut
      ? Promise.reject(new TypeError('offline'))
      : new Promise((resolve) => answers.push(() => resolve(Response.json({ success: true }))));
  });
  await open();
  await screen.findByText('Candide');
  reads(`
    À rendre aujourd'hui ! | Passez-le au suivant ou rendez-le. |
    Zadig | Voltaire | Prêté par Lova | 0j | restants`);
  // The next to be returned comes first.
  expect(screen.root).toHaveTextContent(/A rendre \(2\).*Zadig.*Candide/);
  for (const [title, choice] of [
    ['Candide', '+7 jours'],
    ['Zadig', '+14 jours'],
  ] as const) {
    await press(`Actions pour ${title}`);
    await press(EXTEND);
    await waitFor(() => expect(dialog.mock.lastCall?.[1]).toContain(title));
    act(() => dialog.mock.lastCall?.[2]?.find(({ text }) => text === choice)?.onPress?.());
    const button = await screen.findByRole('button', {
      name: `Actions pour ${title} — chargement`,
    });
    expect(button).toBeDisabled();
  }
  await waitFor(() => expect(answers).toHaveLength(2));
  expect(bodiesOf('POST').slice(-2)).toEqual([{ extraDays: 7 }, { extraDays: 14 }]);
  await act(async () => answers.forEach((answer) => answer()));
  await waitFor(() => expect(screen.getAllByText(/^Demande d'extension envoyée/)).toHaveLength(2));

  isCut = true;
  await press('Actions pour Candide');
  await press(EXTEND);
  await waitFor(() => expect(dialog.mock.lastCall?.[1]).toContain('Candide'));
  act(() => dialog.mock.lastCall?.[2]?.find(({ text }) => text === '+3 jours')?.onPress?.());
  await screen.findByText("Erreur réseau : action mise en file d'attente.");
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

test('an open sheet shows the loan as it is now, and keeps one that has ended', async () => {
  const dueIn = (days: number) => ({
    ...BORROWED,
    status: 'active',
    queue_count: 1,
    due_date: inDays(days),
  });
  let own = [dueIn(2)];
  const nothing = say({ 'books/mine': [], 'borrows/requests': [] });
  interrupt((request) => loans(...own)(request) ?? nothing(request));
  const navigation = await open();
  await screen.findByText('Livres que je detiens (0)');
  screen.getByText('Aucun livre detenu.');
  await press('Actions pour Candide');
  await screen.findByText('2 jours restants');
  own = [dueIn(9)];
  await act(async () => tellChanged('loans'));
  await screen.findByText('9 jours restants');
  own = [];
  await act(async () => tellChanged('loans'));
  await screen.findByText('Aucun livre en votre possession pour le moment.');
  expect(screen.queryByText(/^A rendre/)).toBeNull();
  await press(CONTACT);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      userUuid: 'o',
      prefillMessage: 'Bonjour Lova, au sujet du livre « Candide » par Voltaire. ',
    }),
  );
});

test.each([
  [undefined, 'Actions pour Candide', 'Générer le QR de transfert'],
  [HOLDER, 'QR de remise — Les Fleurs du mal', null],
])('a refused code loads the lists again: %s', async (phone, first, then) => {
  const asked = interrupt((request) =>
    /next-qr|handover$/.test(request)
      ? Response.json({ success: false, message: 'Trop tard.' })
      : loans({ ...BORROWED, status: 'active', queue_count: 1 })(request),
  );
  await open(phone);
  await press(first);
  if (then) await press(then);
  await screen.findByText('Trop tard.');
  const loadings = () => asked.filter((request) => request.includes('/incoming-requests'));
  await waitFor(() => expect(loadings()).toHaveLength(2));
});

test('an open sheet changes with the list behind it', async () => {
  const book = { uuid: 'b', title: 'Candide', is_available: 1 };
  const lost = {
    uuid: 'c',
    title: 'Zadig',
    author: 'Voltaire',
    withdrawal_status: 'lost',
    withdrawal_reason: 'Oublié dans un taxi-be.',
  };
  interrupt((request) =>
    request.startsWith('GET /api/books/mine')
      ? Response.json({ success: true, data: [lost, book] })
      : undefined,
  );
  await open(RELAY);
  await findRow('Zadig | Voltaire | Retire | Candide | Disponible');
  await press('Details de Zadig');
  await findRow('Détails du livre | Zadig | Voltaire | Perdu | Oublié dans un taxi-be.');
  reads('Genre non renseigné | Aucun exemplaire actif | Aucun emprunt en cours');
  expect(screen.queryByRole('button', { name: /^(Réintégrer|Déclarer|Publier)/ })).toBeNull();
  await press('Fermer');
  await press('Details de Candide');
  await waitFor(() => expect(screen.getAllByText('Disponible')).toHaveLength(2));
  book.is_available = 0;
  await act(async () => tellChanged('loans'));
  await waitFor(() => expect(screen.getAllByText('Emprunté')).toHaveLength(2));
});

test('a relay member puts a copy aside, and brings back their own, not the first that was withdrawn', async () => {
  const copies = [{ uuid: 'free' }, { uuid: 'lost', withdrawal_status: 'lost' }];
  const answers = [
    { success: false },
    { success: true, data: [{ uuid: 'lost', withdrawal_status: 'lost' }] },
    { success: true, data: [{ uuid: 'one' }, { uuid: 'two' }] },
  ];
  const restorings = [{ success: true }, { success: false, message: 'Exemplaire introuvable.' }];
  let isCut = false;
  const asked = interrupt((request) => {
    if (request.endsWith('/own/withdraw')) return Response.json(restorings.pop());
    if (isCut) return Promise.reject(new TypeError('offline'));
    return request.endsWith('/copies')
      ? Response.json(answers.shift() ?? { success: true, data: copies })
      : undefined;
  });
  const navigation = await open(RELAY);
  await press(/^Details de Batouala/);
  const declare = 'Déclarer Batouala indisponible';
  await press(declare);
  await screen.findByText('Impossible de charger les exemplaires');
  await press(declare);
  await screen.findByText('Aucun exemplaire actif trouvé pour ce livre.');
  await press(declare);
  // Of several copies the member chooses one on the next page.
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toEqual({
      book: expect.objectContaining({ title: 'Batouala' }),
      copies: [{ uuid: 'one' }, { uuid: 'two' }],
    }),
  );
  act(() => navigation.goBack());
  await press(/^Details de Batouala/);
  await press(declare);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'BookWithdraw',
      params: { book: { title: 'Batouala' }, copies: [{ uuid: 'free' }], copyUuid: 'free' },
    }),
  );
  act(() => navigation.goBack());

  copies.splice(
    0,
    2,
    { uuid: 'other', withdrawal_status: 'damaged' },
    Object.assign({ uuid: 'own', withdrawal_status: 'damaged' }, { current_depot_id: 1 }),
  );
  await press('Rechercher dans mes livres');
  fireEvent.changeText(screen.getByPlaceholderText(/^Rechercher un livre/), 'Goriot');
  await press('Details de Le Père Goriot');
  await screen.findByText('Gérer ce livre — Relais');
  isCut = true;
  await press(/^Réintégrer/);
  await screen.findByText(/^Erreur réseau/);
  isCut = false;
  await press(/^Réintégrer/);
  await screen.findByText('Exemplaire introuvable.');
  expect(screen.queryByRole('button', { name: /^Déclarer/ })).toBeNull();
  await press(/^Réintégrer/);
  await screen.findByText('Exemplaire réintégré');
  await waitFor(() => expect(screen.queryByText('Gérer ce livre — Relais')).toBeNull());
  expect(asked).toContainEqual(expect.stringMatching(/^DELETE .*\/copies\/own\/withdraw$/));
});
