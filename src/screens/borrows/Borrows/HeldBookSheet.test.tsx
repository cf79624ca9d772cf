import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import type { BookQueue, QueueRow } from '../../../api/books';
import { tellChanged } from '../../../api/client/reloads';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { BORROWED, HOLDER, confirm, findRow, loans, open, press, say } from './testHelpers';

const RELAY = '034 00 000 03';

afterEach(() => jest.restoreAllMocks());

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
