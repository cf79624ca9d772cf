import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { auth } from '../../../api/auth';
import type { BookCopy } from '../../../api/books';
import { copies } from '../../../api/copies';
import type { MainStackParams } from '../../../app/navigation/params';
import { connect } from '../../../testing/connect';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BookDetailScreen } from './BookDetailScreen';

let mockIsAllowed = false;
jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: async () => ({ granted: mockIsAllowed }),
  getLastKnownPositionAsync: async () => null,
  getCurrentPositionAsync: async () => ({ coords: { latitude: -18.9, longitude: 47.5 } }),
}));

/** Two free copies. */
const FREE = 'b0000000-0000-4000-8000-000000000001';
/** Three members wait for its only copy. */
const WAITED_FOR = 'b0000000-0000-4000-8000-000000000008';
/** Its copy is kept for the signed-in member, who has to confirm. */
const KEPT = 'b0000000-0000-4000-8000-000000000026';
/** The signed-in member keeps its only copy. */
const OWN = 'b0000000-0000-4000-8000-000000000027';
const CLAIMABLE = 'b0000000-0000-4000-8000-000000000047';
/** One of its three copies is free. */
const HALF_FREE = 'b0000000-0000-4000-8000-000000000003';

const open = (params: MainStackParams['BookDetail'], phone?: string) =>
  openScreen('BookDetail', BookDetailScreen, { params, phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const choose = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('radio', { name }));
const sentTo = (path: string): unknown[] =>
  jest
    .mocked(fetch)
    .mock.calls.filter(([address, init]) => init?.body && String(address).endsWith(path))
    .map(([, init]) => JSON.parse(String(init?.body)));
/** Holds answers back until the gate opens. */
function gate() {
  let openGate = () => undefined as void;
  const isOpen = new Promise<void>((resolve) => (openGate = resolve));
  return { isOpen, open: () => act(async () => openGate()) };
}
const outOfReach = (): Promise<Response> => Promise.reject(new TypeError('Network request failed'));

afterEach(() => {
  jest.restoreAllMocks();
  mockIsAllowed = false;
});

test('a copy is asked for with a duration, which the answers that come later leave alone', async () => {
  const { isOpen, open: answer } = gate();
  interrupt((request, reply) => (request.endsWith('/claimable') ? isOpen.then(reply) : undefined));
  await open({ bookUuid: FREE, book: { uuid: FREE, title: 'Les Misérables', is_available: 1 } });
  await screen.findByText('Ce livre est disponible');
  await press(/^Demander l'emprunt/);
  await choose('21 jours');
  await answer();
  await choose(/^Exemplaire 2/);
  reads(`
    Exemplaire 1 · Chez Tahina Rakotomavo | État : Bon état |
    Exemplaire 2 · Dépôt : Relais Ankorondrano | État : Bon état |
    Durée souhaitée (3–30 jours)`);
  await press("Envoyer la demande d'emprunt");
  await screen.findByText("Demande d'emprunt envoyée — disponible immédiatement.");
  const [, second] = (await copies.list(FREE)).data ?? [];
  expect(sentTo('/api/borrows')).toEqual([{ bookUuid: FREE, dueDays: 21, copyUuid: second?.uuid }]);
  await screen.findByText('Vous êtes déjà en file (rang 1)');
  // The title's own, and that of the chosen copy.
  const queueCount = () => screen.queryAllByText("File d'attente (1)").length;
  await waitFor(() => expect(queueCount()).toBe(2));
  // The book is free: no news of it will come.
  expect(screen.queryByText(/^Vous serez notifié/)).toBeNull();
});

test('a member whose turn it is is not told to wait for news', async () => {
  const navigation = await open({ bookUuid: KEPT });
  await screen.findByText('Vous êtes déjà en file (rang 1)');
  expect(screen.queryByText(/^Vous serez notifié/)).toBeNull();
  screen.getByText(/vous serez 1er dans la file d'attente/);
  reads('Chez | Tahina Rakotomavo | Où | Isoraka - Antananarivo');
  // From the position on the member's profile, since the phone's is not allowed.
  await screen.findByText('à 1,0 km de vous');
  // An only holder needs no choice.
  await press(/^Contacter Tahina Rakotomavo au sujet/);
  const [kept] = (await copies.list(KEPT)).data ?? [];
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'Conversation',
    params: { userUuid: kept?.holder_uuid, bookUuid: KEPT },
  });
  act(() => navigation.goBack());
  await screen.findByText('Dans le même genre');
  reads('Dans le même genre | 5 autres livres · Roman | Sans famille | Hector Malot');
  await press(/^Sans famille/);
  await screen.findByRole('header', { name: 'Sans famille' });
});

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
  ['is slow', () => new Promise<Response>(() => undefined)],
  ['cannot be read', () => new Response('', { status: 500 })],
])('a member can ask for a book while its queue %s', async (_case, answer) => {
  interrupt((request) => (request.endsWith('/queue') ? answer() : undefined));
  await open({ bookUuid: WAITED_FOR });
  await screen.findByText(/^Rejoindre la file/);
  screen.getByText('3 personnes en attente');
});

test('a member joins the queue, finds their rank at once, and the latest word at each return', async () => {
  mockIsAllowed = true;
  const asked = interrupt();
  const navigation = await open({ bookUuid: WAITED_FOR });
  // The distances to the copies are those from the phone.
  await waitFor(() =>
    expect(asked).toContain(`GET /api/books/${WAITED_FOR}/copies?lat=-18.9&lng=47.5`),
  );
  await screen.findByText(
    /^Si vous empruntez ce livre aujourd'hui, vous serez 4ème .* estimée : \d\d\/\d\d\/\d{4}\.$/,
  );
  reads("En file d'attente | Tous les exemplaires sont empruntés.");
  act(() => connect(false));
  screen.getByRole('checkbox', { name: /hors connexion\)$/, disabled: true });
  screen.getByRole('button', { name: /^Rejoindre .*hors connexion\)$/, disabled: true });
  act(() => connect(true));
  screen.getByText("Rejoindre la file d'attente (3)");
  await press(/^Rejoindre la file d'attente/);
  await screen.findByText("Ajouté à la file d'attente !");
  await screen.findByText('Vous êtes en file (rang 4)');
  expect(screen.queryByRole('button', { name: /^(Réclamer|Déclarer)/ })).toBeNull();

  asked.length = 0;
  await press(/^Voir le parcours/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'BookJourney',
      params: { bookUuid: WAITED_FOR, bookTitle: 'Bel-Ami' },
    }),
  );
  act(() => navigation.goBack());
  await waitFor(() =>
    expect(asked).toEqual(
      expect.arrayContaining([
        `GET /api/books/${WAITED_FOR}`,
        `GET /api/books/${WAITED_FOR}/queue`,
      ]),
    ),
  );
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
  await waitFor(() => expect(navigation.canGoBack()).toBe(false));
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

test('what comes of a request that is not granted', async () => {
  let reply: () => Promise<Response> = outOfReach;
  interrupt(async (request, answer) => {
    if (request === 'POST /api/borrows') return reply();
    if (request !== 'GET /api/auth/me') return answer();
    const { data } = (await (await answer()).json()) as { data: object };
    const rules = { borrow_duration_min: 5, borrow_duration_max: 40, borrow_duration_default: 10 };
    return Response.json({ success: true, data: { ...data, ...rules } });
  });
  await open({ bookUuid: FREE });
  const ask = async (days?: string) => {
    await press(/^Demander l'emprunt/);
    await screen.findByText('Durée souhaitée (5–40 jours)');
    if (days) fireEvent.changeText(screen.getByPlaceholderText('Nombre de jours'), days);
    await press("Envoyer la demande d'emprunt");
  };
  for (const [refusal, text] of [
    [{ code: 'COPY_UNAVAILABLE' }, "Cet exemplaire n'est plus disponible. Choisissez-en un autre."],
    [{ code: 'NEW_CODE', message: 'Fermé le lundi.' }, 'Fermé le lundi.'],
    [{}, 'Une erreur est survenue. Veuillez réessayer.'],
  ] as const) {
    reply = async () => Response.json({ success: false, ...refusal }, { status: 409 });
    await ask();
    await screen.findByText(text);
  }
  for (const [data, date] of [
    [{ queuePosition: 1 }, 'à venir'],
    [{ queuePosition: 2, estimatedDate: '2025-03-02T21:30:00Z' }, '3 mars 2025'],
  ] as const) {
    reply = async () => Response.json({ success: true, data });
    await ask();
    const rank = data.queuePosition;
    await screen.findByText(`Vous êtes en file d'attente (rang ${rank}). Date estimée : ${date}.`);
  }
  await ask('41');
  await screen.findByText('Durée entre 5 et 40 jours');
  await ask('4');
  reply = outOfReach;
  await ask('14');
  await screen.findByText('Demande enregistrée hors-ligne. Elle sera envoyée à la reconnexion.');
  const days = [10, 10, 10, 10, 10, 14];
  expect(sentTo('/api/borrows')).toEqual(days.map((dueDays) => ({ bookUuid: FREE, dueDays })));
});

test('the copy that the page was opened for is asked for as long as it is free', async () => {
  interrupt((request) =>
    request === 'POST /api/borrows' ? Response.json({ success: true }) : undefined,
  );
  const navigation = await open({ bookUuid: HALF_FREE }, '034 00 000 04');
  await press(/^Écrire une revue/);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'BookReview',
    params: { book: { uuid: HALF_FREE } },
  });
  act(() => navigation.goBack());
  const { data: list = [] } = await copies.list(HALF_FREE);
  const free = list.find((copy) => copy.is_available)!.uuid;
  const lent = list.find((copy) => !copy.is_available)!.uuid;
  const request = { bookUuid: HALF_FREE, dueDays: 14 };
  for (const [copyUuid, sent] of [
    [free, { ...request, copyUuid: free }],
    [lent, request],
  ] as const) {
    act(() => navigation.setParams({ copyUuid }));
    await press(/^Demander l'emprunt/);
    await screen.findByText(/^Durée souhaitée/);
    expect(screen.queryByText("Choisir l'exemplaire")).toBeNull();
    await press("Envoyer la demande d'emprunt");
    await waitFor(() => expect(sentTo('/api/borrows').at(-1)).toEqual(sent));
  }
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
