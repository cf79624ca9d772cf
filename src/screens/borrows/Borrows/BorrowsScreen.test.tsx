import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { borrows, type Borrow } from '../../../api/borrows';
import { tellChanged } from '../../../api/client/reloads';
import { handovers } from '../../../api/handovers';
import { flushOfflineQueue } from '../../../session/offlineQueue';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { BorrowsScreen } from './BorrowsScreen';

const HOLDER = '034 00 000 02';
const RELAY = '034 00 000 03';

const open = (phone?: string) => openScreen('Borrows', BorrowsScreen, { phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const inDays = (days: number) => new Date(Date.now() + days * 86_400_000 - 60_000).toISOString();
const confirm = (dialog: jest.SpyInstance) =>
  act(() => void dialog.mock.lastCall?.[2]?.at(-1)?.onPress?.());

afterEach(() => jest.restoreAllMocks());

const BORROWED: Partial<Borrow> = {
  uuid: 'l',
  book: { uuid: 'b', title: 'Candide', author: 'Voltaire' },
  owner_uuid: 'o',
  owner_name: 'Lova',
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

test.each<[loan: Partial<Borrow>, card: (string | RegExp)[], choices: string[]]>([
  [
    { status: 'active', queue_count: null },
    ['10j', 'Rendre au relais'],
    [RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'active', queue_count: 2, days_left: 3 },
    ["Plus que 3j avant l'échéance", 'Pensez à le passer au suivant.', 'Transférer au suivant'],
    [PASS_ON, RELAY_POINT, CONTACT, EXTEND],
  ],
  [
    { status: 'overdue', queue_count: 1, days_left: -2, is_retroactive: 1, holder_is_org: 1 },
    ['En retard de 2j', /^Prêt rétroactif/],
    [PASS_ON, RELAY_POINT, EXTEND],
  ],
  [
    { status: 'relay_pending', queue_count: 1, relay_deadline: inDays(1) },
    ['1j', /^Délai de grâce — déposez avant le \d/, 'Rendre au relais'],
    [RELAY_POINT, CONTACT],
  ],
  [
    { status: 'return_pending', queue_count: 0, due_date: null, pickup_depot_id: 4 },
    ['14j', /^Ce livre est disponible dans un point relais/, 'Relais disponibles à une date'],
    [CODE, CONTACT],
  ],
])('a loan that is %j', async (loan, card, choices) => {
  interrupt(loans({ ...BORROWED, ...loan }));
  await open();
  await screen.findByText('Candide');
  card.forEach((text) => screen.getByText(text));
  await press('Actions pour Candide');
  const sheet = within((await screen.findByText('Que voulez-vous faire ?')).parent!.parent!);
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
  confirm(dialog);
  await screen.findByText('Déjà remis.');
  // The refusal tells that the page is out of date.
  const loadings = () => asked.filter((request) => request.includes('/reservations/mine'));
  await waitFor(() => expect(loadings()).toHaveLength(2));

  await press(name);
  confirm(dialog);
  confirm(dialog);
  screen.getByRole('button', { name: 'Annulation en cours…' });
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
    holder_uuid: 'h',
    holder_name: 'Hery',
  };
  const unnamed = { uuid: 's', status: 'pending', holder_uuid: 'i', title: 'Zadig' };
  const asked = interrupt(
    loans({ ...BORROWED, status: 'active', queue_count: 1 }, request, unnamed),
  );
  const navigation = await open();
  await press('Actions pour Candide');
  screen.getByRole('button', { name: 'Contacter le détenteur' });
  await press('Générer le QR de transfert');
  await waitFor(() => expect(asked).toContain('POST /api/borrows/l/transfer-to-next-qr'));
  await press('Contacter Hery');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      userUuid: 'h',
      prefillMessage: 'Bonjour Hery, au sujet du livre « Candide » par Voltaire. ',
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

test('two loans are extended side by side', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockReturnValue();
  const other = { ...BORROWED, uuid: 'm', book: { uuid: 'c', title: 'Zadig', author: 'Voltaire' } };
  const answers: (() => void)[] = [];
  interrupt((request) =>
    request.endsWith('/extend')
      ? new Promise((resolve) => answers.push(() => resolve(Response.json({ success: true }))))
      : loans({ ...BORROWED, status: 'active' }, { ...other, status: 'overdue' })(request),
  );
  await open();
  for (const title of ['Candide', 'Zadig']) {
    await press(`Actions pour ${title}`);
    await press(EXTEND);
    await waitFor(() => expect(dialog.mock.lastCall?.[1]).toContain(title));
    confirm(dialog);
  }
  await waitFor(() => expect(answers).toHaveLength(2));
  await act(async () => answers.forEach((answer) => answer()));
  await waitFor(() => expect(screen.getAllByText(/^Demande d'extension envoyée/)).toHaveLength(2));
});

test('a code that comes late pulls nobody away', async () => {
  const answers: (() => void)[] = [];
  interrupt((request, ask) =>
    request.endsWith('/peer-handover')
      ? new Promise((resolve) => answers.push(() => resolve(ask())))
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
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('QRScan'));
  act(() => navigation.goBack());
  expect(loadings()).toBe(1);
  await act(() => handovers.scan('AB12'));
  await waitFor(() => expect(loadings()).toBe(2));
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
  const dueIn = (days: number) => ({ ...BORROWED, status: 'active', due_date: inDays(days) });
  let own = [dueIn(2)];
  interrupt((request) => loans(...own)(request));
  await open();
  await press('Actions pour Candide');
  await screen.findByText('2 jours restants');
  own = [dueIn(9)];
  await act(async () => tellChanged('loans'));
  await screen.findByText('9 jours restants');
  own = [];
  await act(async () => tellChanged('loans'));
  await waitFor(() => expect(screen.queryByText(/^A rendre/)).toBeNull());
  screen.getByRole('button', { name: CONTACT });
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
  interrupt((request) =>
    request.startsWith('GET /api/books/mine')
      ? Response.json({ success: true, data: [book] })
      : undefined,
  );
  await open(HOLDER);
  await press('Details de Candide');
  await waitFor(() => expect(screen.getAllByText('Disponible')).toHaveLength(2));
  book.is_available = 0;
  await act(async () => tellChanged('loans'));
  await waitFor(() => expect(screen.getAllByText('Emprunté')).toHaveLength(2));
});

test('a relay member brings back their own copy, not the first that was withdrawn', async () => {
  const asked = interrupt((request) =>
    request.endsWith('/copies')
      ? Response.json({
          success: true,
          data: [
            { uuid: 'other', withdrawal_status: 'damaged' },
            { uuid: 'own', withdrawal_status: 'damaged', current_depot_id: 1 },
          ],
        })
      : undefined,
  );
  await open(RELAY);
  await press('Rechercher dans mes livres');
  fireEvent.changeText(screen.getByPlaceholderText(/^Rechercher un livre/), 'Goriot');
  await press('Details de Le Père Goriot');
  await press(/^Réintégrer/);
  await waitFor(() =>
    expect(asked).toContainEqual(expect.stringMatching(/^DELETE .*\/copies\/own\/withdraw$/)),
  );
});
