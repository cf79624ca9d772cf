import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { auth } from '../../../api/auth';
import type { BookCopy } from '../../../api/books';
import { copies } from '../../../api/copies';
import { interrupt } from '../../../testing/interrupt';
import { reads } from '../../../testing/reads';
import { FREE, WAITED_FOR, gate, open, outOfReach, press } from './testHelpers';

/** The signed-in member keeps its only copy. */
const OWN = 'b0000000-0000-4000-8000-000000000027';
const CLAIMABLE = 'b0000000-0000-4000-8000-000000000047';

afterEach(() => jest.restoreAllMocks());

test.each([
  [{ is_available: 1 }, { active_borrows: 3, borrow_limit: 3 }, {}, 'Limite atteinte (3/3)'],
  [
    { is_available: 0 },
    { active_borrows: 3, borrow_limit: 3 },
    {},
    /^Vous pourrez rejoindre la file, mais devrez/,
  ],
  [
    { is_available: 1 },
    {},
    // A copy is kept for the first, and another is free.
    { userPosition: 2, copiesAvailable: 1, queueMembers: [{ status: 'accepted' }, {}] },
    /^Vous avez déjà demandé ce livre. Votre rang .* 2/,
  ],
  [
    { is_available: 0 },
    {},
    { userPosition: 2, estimatedDate: '2025-03-02T21:30:00Z' },
    "Vous êtes déjà en file d'attente (rang 2). Date estimée : 3 mars 2025.",
  ],
  [{ withdrawal_status: 'damaged' }, {}, {}, 'Ce livre est signalé abîmé'],
])('the book %j, the member %j and the queue %j', async (book, member, queue, text) => {
  interrupt(async (request, reply) => {
    const answer = (await (await reply()).json()) as { data: object };
    if (request === `GET /api/books/${FREE}`) Object.assign(answer.data, book);
    if (request === 'GET /api/auth/me') Object.assign(answer.data, member);
    if (request.endsWith('/queue')) Object.assign(answer.data, queue);
    return Response.json(answer);
  });
  await open({ bookUuid: FREE });
  await screen.findByText(text);
  expect(screen.queryByRole('button', { name: /^Demander l'emprunt/ })).toBeNull();
  const isWaiting = 'estimatedDate' in queue;
  expect(screen.queryAllByText(/^Vous serez notifié/)).toHaveLength(isWaiting ? 1 : 0);
});

test.each([
  ['the only copy', OWN, undefined],
  ['one of two copies', FREE, '034 00 000 02'],
])('a holder brings back %s, which they had put aside', async (_which, book, phone) => {
  const navigation = await open({ bookUuid: book }, phone);
  await screen.findByText('Vous détenez ce livre');
  const { data: list } = await copies.list(book);
  await press(/^Déclarer ".+" indisponible$/);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'BookWithdraw',
    params: { book: { uuid: book }, copies: list?.map(({ uuid }) => ({ uuid })) },
  });
  act(() => navigation.goBack());
  await copies.withdraw(book, list![0]!.uuid, 'damaged');
  const refusals = [Response.json({ success: false, message: 'Plus tard.' })];
  interrupt((request) => (request.startsWith('DELETE') ? refusals.pop() : undefined));
  await press(/^Réintégrer "/);
  await screen.findByText('Plus tard.');
  await press(/^Réintégrer "/);
  await screen.findByText(/réintégré/);
  expect((await copies.list(book)).data?.[0]?.withdrawal_status).toBeFalsy();
  // With no page beneath, the page gives way to Home.
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
});

test('a title tells what it is, and each copy its state, its place and who waits', async () => {
  // Without a genre, the page shows no other books, of which some are borrowed.
  const fields = {
    is_borrowed: 1,
    genre: null,
    subtitle: 'Roman',
    wishlist_count: 3,
    owner_city: 'Ivato',
    rating: 4.5,
    borrow_count: 6,
    description: 'Un bagnard.',
    pages: 0,
    language: null,
    condition_state: 'Usé',
    has_borrowed_returned: 1,
  };
  const date = '2025-03-05T11:05:00Z';
  const { data: me } = await auth.login('034 00 000 01', 'demo-1234');
  const list: BookCopy[] = [
    {
      uuid: 'free',
      is_available: 1,
      condition_state: 'Usé',
      condition_notes: 'Page 12 tachée',
      current_location_type: 'depot',
      current_depot_id: 1,
      depot_name: 'Relais Ivandry',
      distance_display: '350 m',
      borrow_history_count: 2,
      last_returned_at: date,
    },
    {
      uuid: 'lent',
      current_location_type: 'member',
      holder_uuid: 's',
      holder_name: 'Soa',
      active_borrow_id: 1,
      active_borrower_name: 'Hery',
      due_date: date,
      queue_members: [{ status: 'accepted', borrower_name: 'Lova' }, { status: 'waiting' }],
    },
    {
      uuid: 'lost',
      withdrawal_status: 'lost',
      is_available: 1,
      current_location_type: 'unknown',
      holder_uuid: me?.user.uuid,
    },
  ];
  const filled = async (reply: () => Promise<Response>) => {
    const answer = (await (await reply()).json()) as { data: object };
    return Response.json({ ...answer, data: { ...answer.data, ...fields } });
  };
  interrupt((request, reply) => {
    if (request.includes('/copies')) return Response.json({ success: true, data: list });
    return request === `GET /api/books/${FREE}` ? filled(reply) : undefined;
  });
  await open({ bookUuid: FREE, copyUuid: 'lent', adminMode: true });
  await screen.findByText('Exemplaires (1 dispo / 3)');
  reads('3 | Les Misérables | Roman | Victor Hugo | Disponible');
  reads('Chez | 3 ex. / 3 détent. | Où | Ivato | Note | 4.5/5 | Éch. | 6');
  reads('Résumé | Un bagnard.');
  reads('Informations | Éditeur | Lacroix | Année | 1862 | État | Usé');
  reads(`
    Usé | Dépôt : Relais Ivandry | à 350 m de vous |
    Notes : | Page 12 tachée | 2 emprunts · dernier retour 05/03/2025`);
  reads(`
    Vu sur la carte | Emprunté par Hery | Chez Soa | Retour attendu : 05/03/2025 |
    File d'attente (2) | 1. | Lova | Réservé | 2. | Membre | En attente`);
  reads('Retiré (lost) | Siège Tezi Varandel');
  screen.getByRole('button', { name: 'Écrire une revue pour "Les Misérables"' });
  // Nothing of what administrators do, and a lost copy stays lost.
  expect(
    screen.queryByRole('button', { name: /^(Administrer|Modifier|Déclarer|Retirer|Réintégrer)/ }),
  ).toBeNull();
});

test.each([
  [
    0,
    'Mode hors-connexion — fiche en cache (lecture seule).',
    'Mode hors-connexion — fiche en cache (lecture seule).',
  ],
  [
    31,
    'Mode hors-connexion — fiche en cache périmé (données obsolètes).',
    'Fiche en cache périmé — données potentiellement obsolètes.',
  ],
])(
  '%d minutes later, without the service, the phone shows the stored answer',
  async (age, toast, banner) => {
    let isCut = false;
    interrupt((request) => (isCut && request.includes('/api/books/') ? outOfReach() : undefined));
    const navigation = await open({ bookUuid: FREE });
    await screen.findByText('Informations');
    isCut = true;
    const later = Date.now() + age * 60_000;
    jest.spyOn(Date, 'now').mockReturnValue(later);
    act(() => navigation.dispatch(StackActions.push('BookDetail', { bookUuid: FREE })));
    expect(await screen.findAllByText(toast)).not.toHaveLength(0);
    screen.getByRole('alert', { name: banner });
    screen.getByRole('header', { name: 'Les Misérables' });
  },
);

test('without a copy on the phone the page says so, until the service answers', async () => {
  let isCut = true;
  interrupt((request) => (isCut && request.includes('/api/books/') ? outOfReach() : undefined));
  await open({ bookUuid: FREE });
  await screen.findByLabelText(
    'Livre introuvable. Pas de connexion réseau. Vérifiez votre connexion.',
  );
  isCut = false;
  await press('Réessayer');
  await screen.findByRole('header', { name: 'Les Misérables' });
});

test('the heart keeps what the member chose, whatever was asked before, unless the service refuses', async () => {
  const { isOpen, open: answer } = gate();
  let reply: 'follows' | 'refuses' | 'is lost' = 'follows';
  let isAsked = false;
  interrupt((request, send) => {
    if (request.startsWith('POST')) {
      if (reply === 'refuses')
        return Response.json({ success: false, message: 'Trop de requêtes.' });
      if (reply === 'is lost') return send().then(outOfReach);
    }
    if (request !== `GET /api/books/${WAITED_FOR}` || isAsked) return undefined;
    isAsked = true;
    const said = send();
    return isOpen.then(() => said);
  });
  const book = { uuid: WAITED_FOR, title: 'Bel-Ami', in_wishlist: false, wishlist_count: 2 };
  await open({ bookUuid: WAITED_FOR, book });
  const heart = () => screen.findByRole('checkbox');
  fireEvent.press(await screen.findByRole('checkbox', { name: 'Ajouter "Bel-Ami" aux favoris' }));
  expect(await heart()).toBeChecked();
  screen.getByLabelText('3 personne(s) ont ce livre en wishlist');
  await waitFor(async () => expect(await heart()).toBeEnabled());
  await answer();
  await screen.findByText('Guy de Maupassant');
  expect(await heart()).toBeChecked();

  reply = 'refuses';
  fireEvent.press(await heart());
  await screen.findByText('Trop de requêtes.');
  expect(await heart()).toBeChecked();

  // Done all the same: the service is asked before either state is believed.
  reply = 'is lost';
  fireEvent.press(await heart());
  await waitFor(async () => expect(await heart()).toBeEnabled());
  expect(await heart()).not.toBeChecked();
});

test('a claim is confirmed first, and a refused one leaves the page open', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const confirm = () => act(() => void dialog.mock.lastCall?.[2]?.[1]?.onPress?.());
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/claim') ? Response.json({ success: false }) : undefined,
  );
  const navigation = await open({ bookUuid: FREE });
  await screen.findByText('Informations');
  act(() => navigation.dispatch(StackActions.push('BookDetail', { bookUuid: CLAIMABLE })));
  await press(/^Réclamer/);
  confirm();
  await screen.findByText('Réclamation impossible');
  isRefused = false;
  await press(/^Réclamer/);
  confirm();
  await screen.findByText('Réclamation enregistrée');
  await waitFor(() => expect(navigation.getCurrentRoute()?.params).toEqual({ bookUuid: FREE }));
});

test('nothing is said of the queue or of past loans before the service has told', async () => {
  const { isOpen, open: answer } = gate();
  interrupt((request, reply) =>
    request.startsWith(`GET /api/books/${FREE}`) ? isOpen.then(reply) : undefined,
  );
  await open({ bookUuid: FREE, book: { uuid: FREE, title: 'Les Misérables', is_available: 1 } });
  await screen.findByText('Informations');
  expect(screen.queryByText(/^Disponible immédiatement|^Vous devez avoir emprunté/)).toBeNull();
  await answer();
  await screen.findByText(/^Disponible immédiatement|^Si vous empruntez/);
  await screen.findByText(/^Vous devez avoir emprunté|^Écrire une revue/);
});
