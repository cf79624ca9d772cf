import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, BackHandler, Linking } from 'react-native';

import { books } from '../../../api/books';
import { tellChanged } from '../../../api/client/reloads';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { TransferScreen } from './TransferScreen';

const RELAY = '034 00 000 03';
const MINE = 'GET /api/books/mine';
const HANDOVER = 'POST /api/transfers/handover';
const GENERATE = /^Générer le QR de transfert/;
const CREATE = /^Créer le colis/;

afterEach(() => jest.restoreAllMocks());

const open = async () => {
  const navigation = await openScreen('Transfer', TransferScreen, { phone: RELAY });
  await screen.findByText(/^Le transfert change uniquement/);
  return navigation;
};
const tick = (name: string) => fireEvent.press(screen.getByRole('checkbox', { name }));
const ticked = () => screen.queryAllByRole('checkbox', { checked: true }).length;
const choose = async (name: string) => fireEvent.press(await screen.findByRole('radio', { name }));
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

const refused = (message: string, code?: string) =>
  Response.json({ success: false, message, code }, { status: 409 });

function hold(count: number) {
  const titles = Array.from({ length: count }, (_, place) => ({
    uuid: `b${place + 1}`,
    title: `Livre ${place + 1}`,
    is_available: 1,
  }));
  const others = [
    { uuid: 'lent', title: 'Prêté', is_available: 0 },
    { uuid: 'lost', title: 'Perdu', is_available: 1, withdrawal_status: 'lost' },
  ];
  return (request: string) => {
    if (request === MINE) return Response.json({ success: true, data: [...others, ...titles] });
    const [, book] = /books\/(.+)\/copies/.exec(request) ?? [];
    if (!book) return undefined;
    const copy = { uuid: `copy of ${book}`, current_holder_id: 3, is_available: 1 };
    return Response.json({ success: true, data: [copy] });
  };
}

test('at most 20 books go, in the order of their choice', async () => {
  const asked = interrupt(hold(21));
  const navigation = await open();
  expect(screen.getAllByRole('checkbox')).toHaveLength(21);
  const names = Array.from({ length: 21 }, (_, place) => `Livre ${place + 1}`);
  names.forEach(tick);
  await screen.findByText('Maximum 20 livres par transfert.');
  expect(ticked()).toBe(20);
  names.slice(2, 20).forEach(tick);
  // A book that is taken off and chosen again goes to the end.
  tick('Livre 1');
  tick('Livre 1');
  screen.getByText('2 livre(s) sélectionné(s) · Récepteur : Tezi Varandel');

  await choose('Membre Relais');
  reads("Lalaina Andriamparany | Membre relais · Relais d'Ambohijatovo");
  await choose('Lalaina Andriamparany');
  expect(screen.queryByRole('radio', { name: 'Voahirana Razafimandimby' })).toBeNull();
  // Choosing the same kind again clears the receiver.
  await choose('Membre Relais');
  screen.getByText('2 livre(s) sélectionné(s) · Récepteur : Membre Relais (à choisir)');
  expect(screen.getByRole('button', { name: GENERATE })).toBeDisabled();
  await choose('Lalaina Andriamparany');
  press(GENERATE);
  await screen.findByText('Exemplaire introuvable.');
  const order = { copyUuids: ['copy of b2', 'copy of b1'], toType: 'member', toId: 5 };
  expect(bodiesOf('POST').at(-1)).toEqual(order);

  // The copies are not looked up a second time.
  press(GENERATE);
  await waitFor(() => expect(bodiesOf('POST').slice(-2)).toEqual([order, order]));
  expect(asked.filter((request) => request.endsWith('/copies'))).toHaveLength(2);
  expect(navigation.getCurrentRoute()?.name).toBe('Transfer');
});

const HANDED = {
  qrData: { token: 'abc', type: 'transfer' },
  instruction: 'Montrez ce QR à Rado.',
  bookTitle: 'Livre 1 et Livre 3',
};

test.each([
  ['whose look-up fails', () => new Response('down', { status: 502 })],
  ['without a copy', () => Response.json({ success: true, data: [] })],
])('a title %s is named, and the others go', async (_what, second) => {
  const books = hold(3);
  interrupt((request) => {
    if (request === 'GET /api/books/b2/copies') return second();
    if (request !== HANDOVER) return books(request);
    return Response.json({ success: true, data: HANDED });
  });
  const navigation = await open();
  ['Livre 1', 'Livre 2', 'Livre 3'].forEach(tick);
  press(GENERATE);
  await screen.findByText(/« Livre 2 »/);
  const copyUuids = ['copy of b1', 'copy of b3'];
  expect(bodiesOf('POST').filter((body) => 'copyUuids' in (body as object))).toEqual([
    { copyUuids, toType: 'org', toId: null },
  ]);
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'QRScan', params: HANDED });
  act(() => navigation.goBack());
  screen.getByRole('checkbox', { name: 'Livre 2', checked: true });
  expect(ticked()).toBe(1);
});

test.each([
  ['is lent', () => refused('Non', 'COPY_IN_MOVEMENT'), /est actuellement emprunté/, 1],
  ['was withdrawn', () => refused('Exemplaire déjà retiré'), /Actualisation de la liste…$/, 0],
  ['is refused', () => refused('Ce membre est absent.'), 'Ce membre est absent.', 1],
  ['got no answer', () => Promise.reject(new TypeError('cut')), /^Pas de connexion/, 1],
])(
  'a book that %s: the reason can be read, and the choices stay',
  async (_, answer, text, left) => {
    const books = hold(1);
    const asked = interrupt((request) => (request === HANDOVER ? answer() : books(request)));
    await open();
    tick('Livre 1');
    await choose('Membre standard');
    await choose('Tahina Rakotomavo');
    press(GENERATE);
    await screen.findByText(text, {}, { timeout: 5000 });
    await screen.findByRole('checkbox');
    expect(ticked()).toBe(left);
    screen.getByRole('radio', { name: 'Tahina Rakotomavo', checked: true });
    expect(asked.filter((request) => request === MINE)).toHaveLength(left ? 1 : 2);
  },
);

test('a lost parcel code comes back with the same request', async () => {
  await open();
  // The member holds two copies of this book.
  await act(() =>
    books.create({
      title: 'Angano',
      author: 'Anonyme',
      condition_state: 'Neuf',
      initial_copy_location_type: 'member',
      initial_copy_count: 2,
    }),
  );
  await screen.findByRole('checkbox', { name: /^Angano/ });
  const create = async () => {
    screen
      .getAllByRole('checkbox')
      .slice(0, 2)
      .forEach((book) => fireEvent.press(book));
    await choose('Colis');
    press(CREATE);
    await screen.findByText('Colis créé');
    expect(screen.queryByRole('button', { name: CREATE })).toBeNull();
    return screen.getByText(/^[A-Z\d]{6}$/).props.children;
  };
  reads('Main propre | Colis | QR instantané — les deux parties sont présentes.');
  const code = await create();
  reads('Colis | Code à transmettre par message — validation différée. | Type de colis');
  reads(`Code de transfert | ${code} | Valide jusqu'au 21 oct. 10:`);
  const link = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  press('Partager le code par SMS');
  expect(decodeURIComponent(String(link.mock.lastCall))).toMatch(
    new RegExp(`Code de transfert : ${code}$`),
  );
  // Choices for the next transfer leave it in view.
  await choose('Point Relais');
  reads('Café des Jacarandas | 8, rue Raveloary · Isoraka - Antananarivo');
  await choose('Relais Ankorondrano');
  screen.getByText(code);
  await choose('Tezi Varandel');
  await choose('Main propre');
  expect(screen.queryByText('Colis créé')).toBeNull();
  expect(await create()).toBe(code);
});

test('the best copy goes each time, also to a receiver who has had it before', async () => {
  const copies = ['c1', 'c2'].map((uuid) => ({ uuid, current_holder_id: 3, is_available: 1 }));
  const books = hold(1);
  interrupt((request) => {
    if (request.endsWith('/copies')) return Response.json({ success: true, data: copies });
    if (request !== 'POST /api/transfers/parcel') return books(request);
    return Response.json({ success: true, data: { transferCode: 'AB12CD' } });
  });
  await open();
  for (const holder of [3, 9, 3]) {
    copies[0] = { ...copies[0]!, current_holder_id: holder };
    await act(async () => tellChanged('copies'));
    tick('Livre 1');
    await choose('Colis');
    await choose('National (≤30j)');
    await choose('Point Relais');
    await choose('Café des Jacarandas');
    press(CREATE);
    await screen.findByText('Colis créé');
    expect(bodiesOf('POST').at(-1)).toEqual({
      copyUuids: [holder === 3 ? 'c1' : 'c2'],
      toType: 'depot',
      toId: 2,
      transferType: 'national',
    });
  }
  press('Réinitialiser pour un nouveau transfert');
  expect(screen.queryByText('Colis créé')).toBeNull();
  tick('Livre 1');
  press('Réinitialiser la sélection');
  expect(ticked()).toBe(0);
});

test('who holds no book that can go is led to the catalogue', async () => {
  interrupt(hold(0));
  const navigation = await open();
  screen.getByText('Aucun livre Tezi Varandel en votre possession');
  press('Explorer le catalogue');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'MainTabs',
      params: { screen: 'Catalogue' },
    }),
  );
});

test('a code that comes late pulls nobody away, and the books stay chosen', async () => {
  let reply = () => {};
  const books = hold(1);
  interrupt((request) =>
    request === HANDOVER
      ? new Promise((resolve) => {
          reply = () => resolve(Response.json({ success: true, data: { token: 'abc' } }));
        })
      : books(request),
  );
  const navigation = await open();
  tick('Livre 1');
  press(GENERATE);
  await waitFor(() =>
    expect(bodiesOf('POST')).toContainEqual(expect.objectContaining({ toId: null })),
  );
  act(() => navigation.navigate('About'));
  await act(async () => reply());
  expect(navigation.getCurrentRoute()?.name).toBe('About');
  act(() => navigation.goBack());
  expect(ticked()).toBe(1);
  press(GENERATE);
  await waitFor(() => expect(bodiesOf('POST')).toHaveLength(3));
  await act(async () => reply());
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'QRScan',
    params: {
      mode: 'transfer_handover',
      qrData: { token: 'abc' },
      instruction: 'Montrez ce QR au récepteur pour confirmer le transfert en main propre.',
      bookTitle: '1 livre(s)',
    },
  });
});

test('offline the choices can be made, and nothing is sent; a list that failed is asked for again', async () => {
  const answers = [() => refused('Service en pause.')];
  const books = hold(1);
  interrupt((request) => (request === MINE && answers.shift()?.()) || books(request));
  jest.mocked(NetInfo.addEventListener).mockImplementation((listen) => {
    listen({ isConnected: false, isInternetReachable: false } as NetInfoState);
    return () => {};
  });
  await open();
  await screen.findByText('Service en pause.');
  expect(screen.queryByText('2. Récepteur')).toBeNull();
  press('Réessayer');
  await screen.findByRole('checkbox');
  tick('Livre 1');
  const name = /hors connexion/;
  expect(await screen.findByRole('button', { name })).toBeDisabled();
});

test('friends that could not be loaded are asked for again; without any, the page says so', async () => {
  const answers = [() => refused('Service en pause.')];
  const books = hold(1);
  interrupt((request) => {
    if (!request.startsWith('GET /api/friends')) return books(request);
    return answers.shift()?.() ?? Response.json({ success: true, data: [] });
  });
  await open();
  await choose('Membre standard');
  await screen.findByText('Service en pause.');
  press('Réessayer');
  await screen.findByText("Aucun ami disponible. Ajoutez des amis depuis l'écran Amis.");
});

test("the phone's Back asks before choices are lost", async () => {
  const backs: Parameters<typeof BackHandler.addEventListener>[1][] = [];
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_, listener) => {
    backs.push(listener);
    return { remove: () => void backs.splice(backs.indexOf(listener), 1) };
  });
  const question = jest.spyOn(Alert, 'alert').mockImplementation();
  const pressBack = () =>
    act(
      () =>
        void backs.toReversed().some((back) => back({ type: 'hardwareBackPress', timeStamp: 0 })),
    );
  interrupt(hold(1));
  await open();
  pressBack();
  expect(question).not.toHaveBeenCalled();
  tick('Livre 1');
  pressBack();
  expect(question.mock.lastCall?.slice(0, 2)).toEqual([
    'Quitter le transfert ?',
    'Votre sélection de livres et de récepteur sera perdue.',
  ]);
});
