import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, RefreshControl } from 'react-native';

import { books } from '../../../api/books';
import type { DepotTransfer, DepotTransferBatch } from '../../../api/transfers';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { DAY } from '../../../utils/durations';
import { RelayTransferScreen } from './RelayTransferScreen';

const HERE = 1;
const THERE = 8;

const WithDialogs = () => (
  <TeziAlertProvider>
    <RelayTransferScreen />
  </TeziAlertProvider>
);
const open = () =>
  openScreen('RelayTransfer', WithDialogs, {
    phone: '034 00 000 03',
    params: { depotId: HERE, depotName: 'Relais Ankorondrano' },
  });

const press = async (
  name: string | RegExp,
  role: 'button' | 'radio' | 'checkbox' | 'tab' = 'button',
) => fireEvent.press(await screen.findByRole(role, { name }));

beforeEach(() => AsyncStorage.setItem('tezi_qr_transfer_onboarded', '1'));
afterEach(() => jest.restoreAllMocks());

const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString();

function serve({ batches = [], units = [] }: { batches?: object[]; units?: object[] }) {
  const between = {
    status: 'pending',
    to_depot_id: THERE,
    from_depot_name: 'Ici',
    to_depot_name: 'Là-bas',
    created_at: inDays(-1),
  };
  const answer = (rows: object[]) =>
    Response.json({
      success: true,
      data: rows.map((row, n) => ({ uuid: `${n}`, ...between, ...row })),
    });
  interrupt((request) => {
    if (request.endsWith('/batch-transfers')) return answer(batches);
    return request.endsWith('/transfers') ? answer(units) : undefined;
  });
}

const SEND = /^Générer le QR d’envoi du lot de 2/;
const CANCEL = /^Annuler ce lot de 2/;
const READ_SENT = 'Scanner le code d’envoi du lot';
const RECEIVE = 'Générer le QR de réception du lot';
const READ_RECEIVED = 'Scanner le code de réception du lot';
const ACTIONS = [SEND, CANCEL, READ_SENT, RECEIVE, READ_RECEIVED];

test.each<[status: string, to: number, days: number, actions: (string | RegExp)[], mode: string]>([
  ['pending', THERE, 1, [SEND, CANCEL], 'batch-send'],
  ['pending', HERE, 1, [READ_SENT], 'scan-batch'],
  ['pending', THERE, -1, [], ''],
  ['pending', HERE, -1, [], ''],
  ['accepted', HERE, -1, [RECEIVE], 'batch-receive'],
  ['accepted', THERE, 1, [READ_RECEIVED], 'scan-batch'],
  ['completed', HERE, 1, [], ''],
  ['cancelled', THERE, 1, [], ''],
  ['on the moon', THERE, 1, [], ''],
])(
  'a batch that is %s, to relay point %i, with %i day(s) left',
  async (status, to, days, actions, mode) => {
    const batch: Partial<DepotTransferBatch> = {
      status,
      to_depot_id: to,
      expires_at: inDays(days),
      item_count: 2,
      transfer_type: 'urbain',
    };
    serve({ batches: [batch] });
    const navigation = await open();
    await screen.findByText(/^En attente \(\d\)$/);
    if (status !== 'pending') await press('Historique', 'tab');
    await screen.findByText('2 livres');
    const offered = ACTIONS.filter((name) => screen.queryByRole('button', { name }));
    expect(offered).toEqual(actions);
    expect(!!screen.queryByText('Délai expiré')).toBe(status === 'pending' && days < 0);
    if (!actions[0]) return;
    await press(actions[0]);
    await waitFor(() =>
      expect(navigation.getCurrentRoute()).toMatchObject({
        name: 'QRScan',
        params: { batchUuid: '0', mode },
      }),
    );
  },
);

test('the newest first, a batch before a single book; only who receives a book answers for it', async () => {
  const created_at = inDays(-2);
  const unit = (book_title: string, changes: Partial<DepotTransfer>) => ({
    book_title,
    uuid: book_title,
    ...changes,
  });
  const transfers = {
    units: [
      unit('Ancien', { to_depot_id: HERE, created_at: inDays(-9) }),
      unit('Offert', { created_at }),
      unit('Nouveau', { to_depot_id: HERE, author: 'Rado', initiator_note: 'Pour Ny.' }),
      unit('Passé', { to_depot_id: HERE, status: 'rejected', author: 'Rado' }),
    ],
    batches: [
      {
        status: 'completed',
        item_count: 1,
        transfer_type: 'national',
        completed_at: '2026-03-05T11:05:00Z',
      },
      {
        created_at,
        item_count: 6,
        transfer_type: 'lunaire',
        book_titles: [...'ABCDEF'],
        expires_at: inDays(1),
        initiator_note: 'Par le taxi-be.',
        receiver_note: 'Merci !',
      },
    ],
  };
  serve(transfers);
  await open();
  await screen.findByText('En attente (4)');
  const shown = screen.getAllByText(/^(Ancien|Offert|Nouveau|6 livres)$/);
  expect(shown.map(({ props }) => props.children)).toEqual([
    'Nouveau',
    '6 livres',
    'Offert',
    'Ancien',
  ]);
  reads('⬇ Entrant · Unitaire | En attente | Nouveau | Rado | Ici → Là-bas | Pour Ny. | Initié le');
  reads(`⬆ Sortant · Lot | En attente | Urbain | 6 livres | · A | · B | · C | · D | + 2 autre(s)… |
    Ici → Là-bas`);
  screen.getByText(/^À confirmer avant le \d/);
  reads('Par le taxi-be. | Merci ! | Initié le');
  expect(screen.getAllByRole('button', { name: /^Accepter le transfert de/ })).toHaveLength(2);
  expect(screen.queryByRole('button', { name: /« Offert »/ })).toBeNull();
  await press('Historique', 'tab');
  reads('⬇ Entrant · Unitaire | Refusé | Passé | Rado | Ici → Là-bas | Initié le');
  reads(`⬆ Sortant · Lot | Terminé | National | 1 livre | Ici → Là-bas |
    Terminé le 5 mars 2026`);
  transfers.units.shift();
  transfers.batches.pop();
  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await screen.findByText('En attente (2)');
  transfers.units.length = 0;
  transfers.batches.length = 0;
  await act(async () => screen.UNSAFE_getByType(RefreshControl).props.onRefresh());
  await screen.findByText('Aucun historique.');
  await press('En attente (0)', 'tab');
  screen.getByText('Aucun transfert en attente.');
});

test.each([
  ['the other half is empty', []],
  ['the other half has past ones only', [{ uuid: '1', status: 'completed', item_count: 2 }]],
])('no transfer is said to wait while half of the list is missing, and %s', async (_, data) => {
  interrupt((request) => {
    if (request.endsWith('/batch-transfers')) return Response.json({ success: true, data });
    return request.endsWith('/transfers') ? new Response('down', { status: 502 }) : undefined;
  });
  await open();
  await screen.findByRole('button', { name: 'Réessayer' });
  expect(screen.queryByText(/^(Aucun transfert en attente\.|En attente \(0\))$/)).toBeNull();
});

test('a refused batch keeps its choices and says why; sent, it stands in the list and its form is empty', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request === 'POST /api/depots/1/batch-transfers'
      ? Response.json({ success: false, message: 'Ce dépôt est fermé.' })
      : undefined,
  );
  await open();
  await screen.findByText('Transferts entre dépôts — Relais Ankorondrano');
  const before = await screen.findByText(/^En attente \(\d\)$/);
  const count = Number(/\d/.exec(before.props.children)?.[0]);
  await press('Nouveau transfert en lot');
  const [first, second] = await screen.findAllByRole('checkbox', {
    name: /^Sélectionner le livre/,
  });
  fireEvent.press(first!);
  fireEvent.press(second!);
  // A copy that is taken off and chosen again goes to the end.
  fireEvent.press(screen.getAllByRole('checkbox', { name: /^Désélectionner/ })[0]!);
  fireEvent.press(first!);
  screen.getByText('Choisissez un dépôt destinataire.');
  await press('Sélectionner le dépôt Café des Jacarandas', 'radio');
  reads(`Livres (2 sélectionnés) | Les Misérables | Victor Hugo · Bon état |
    Great Expectations | Charles Dickens · Neuf`);
  reads(`Urbain | 48h — 2 jours | Ex: Antananarivo → Antananarivo |
    Régional | 168h — 7 jours | Ex: Antananarivo → Antsirabe`);
  await press('Type de transfert : Régional', 'radio');
  fireEvent.changeText(screen.getByPlaceholderText("Mode d'expédition…"), '  ');
  screen.getByText('Délai : 168h — 7 jours');
  await press('Créer le lot de 2 livre(s)');
  await screen.findByText('Ce dépôt est fermé.');
  screen.getByText('Livres (2 sélectionnés)');

  isRefused = false;
  await press('Créer le lot de 2 livre(s)');
  await screen.findByText('Lot créé pour Café des Jacarandas.');
  await screen.findByText(`En attente (${count + 1})`);
  const sent = bodiesOf('POST').at(-1);
  expect(sent).toEqual({
    copyUuids: [expect.any(String), expect.any(String)],
    toDepotId: 2,
    transferType: 'regional',
  });
  await press('Nouveau transfert en lot');
  await screen.findByText('Livres');
  expect(screen.getByRole('button', { name: 'Créer le lot de 0 livre(s)' })).toBeDisabled();
});

test('a single book goes to another relay point, with its reason', async () => {
  await open();
  let isPaused = true;
  interrupt((request) =>
    isPaused && request === 'GET /api/depots'
      ? Response.json({ success: false, message: 'Service en pause.' })
      : undefined,
  );
  await press('Nouveau transfert unitaire');
  await screen.findByText('Service en pause.');
  isPaused = false;
  await press('Réessayer');
  const send = screen.getByRole('button', { name: 'Envoyer le transfert unitaire' });
  await press('Sélectionner le livre Les Misérables', 'radio');
  await press('Sélectionner le livre Great Expectations', 'radio');
  expect(send).toBeDisabled();
  expect(screen.queryByRole('radio', { name: /dépôt Relais Ankorondrano$/ })).toBeNull();
  await press('Sélectionner le dépôt Café des Jacarandas', 'radio');
  fireEvent.changeText(screen.getByPlaceholderText('Raison…'), ' Demandé là-bas. ');
  // What was begun is still there when the sheet is opened again.
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText('Transfert unitaire')).toBeNull());
  await press('Nouveau transfert unitaire');
  await press('Envoyer le transfert unitaire');
  await waitFor(() => expect(screen.queryByText('Transfert unitaire')).toBeNull());
  const { data: [book] = [] } = await books.list({ q: 'Great Expectations' });
  const sent = { bookUuid: book?.uuid, toDepotId: 2, note: 'Demandé là-bas.' };
  expect(bodiesOf('POST')).toEqual([sent]);
  await screen.findByText('Great Expectations');
});

test('a book that another relay point offers is refused after a question, or taken with a message', async () => {
  await open();
  const accept = await screen.findByRole('button', { name: /^Accepter le transfert de/ });
  interrupt((request) =>
    bodiesOf('PATCH').length === 1 && request.startsWith('PATCH')
      ? Response.json({ success: false })
      : undefined,
  );
  await press(/^Refuser le transfert de/);
  await screen.findByText(/^".+" restera chez .+\.$/);
  await press('Refuser');
  await screen.findByText('Erreur');
  fireEvent.press(accept);
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText('Accepter le transfert')).toBeNull());
  fireEvent.press(accept);
  await screen.findByText('Accepter le transfert');
  reads(`Accepter le transfert | Ny Tantaran'ny Andriana |
    Relais d'Ambohijatovo → Relais Ankorondrano | Message (optionnel)`);
  fireEvent.changeText(
    await screen.findByPlaceholderText('Disponible à partir de lundi…'),
    ' Merci ! ',
  );
  await press('Confirmer la réception');
  await screen.findByText('Transfert accepté.');
  expect(bodiesOf('PATCH')).toEqual([{ action: 'reject' }, { action: 'accept', note: 'Merci !' }]);
  await waitFor(() => expect(screen.queryByRole('button', { name: /^Accepter/ })).toBeNull());
});

test('an accepted book is not asked about again by a list that follows late', async () => {
  let before: Promise<Response> | undefined;
  interrupt((request, answer) => {
    if (!request.endsWith('/1/transfers')) return undefined;
    before ??= answer();
    return before.then((known) => known.clone());
  });
  await open();
  await press(/^Accepter le transfert de/);
  await press('Confirmer la réception');
  await screen.findByText('Transfert accepté.');
  await screen.findByRole('button', { name: /^Accepter le transfert de/ });
  expect(screen.queryByText('Accepter le transfert')).toBeNull();
});

test('when the answer is lost, the sheets follow what the service has done', async () => {
  interrupt((request, answer) =>
    /^(PATCH|POST) .*transfers/.test(request) ? loseAnswer(answer) : undefined,
  );
  await open();
  await press(/^Accepter le transfert de/);
  await press('Confirmer la réception');
  await waitFor(() => expect(screen.queryByText('Accepter le transfert')).toBeNull());

  await press('Nouveau transfert en lot');
  fireEvent.press((await screen.findAllByRole('checkbox', { name: /^Sélectionner le livre/ }))[0]!);
  await press('Sélectionner le dépôt Café des Jacarandas', 'radio');
  await press('Créer le lot de 1 livre(s)');
  await screen.findByRole('button', { name: 'Créer le lot de 0 livre(s)' });
});

test('a batch is cancelled after a question', async () => {
  const ask = jest.spyOn(Alert, 'alert');
  await open();
  await press('Annuler ce lot de 2 livre(s)');
  const [title, text, buttons] = ask.mock.calls[0]!;
  expect(title).toBe('Annuler ce lot ?');
  expect(text).toMatch(/^2 livres resteront dans votre dépôt\.[^]*prévenez Relais d'Ambohijatovo /);
  act(() => buttons?.[1]?.onPress?.());
  await screen.findByText('Lot annulé.');
  expect(screen.queryByRole('button', { name: /^Annuler ce lot/ })).toBeNull();
  await press('Historique', 'tab');
  screen.getByText('Annulé');
});

test('the explanation comes until it has been passed, and when it is asked for', async () => {
  await AsyncStorage.removeItem('tezi_qr_transfer_onboarded');
  await open();
  await press('Suivant');
  screen.getByText('Émetteur → Récepteur');
  await press('Passer le tutoriel');
  expect(await AsyncStorage.getItem('tezi_qr_transfer_onboarded')).toBe('1');
  await waitFor(() => expect(screen.queryByText('Émetteur → Récepteur')).toBeNull());
  await press('Comment ça marche ?');
  await screen.findByLabelText('Étape 1 sur 4');
  for (let slide = 1; slide < 4; slide += 1) await press('Suivant');
  screen.getByText('Astuce');
  await press('Commencer');
  await waitFor(() => expect(screen.queryByText('Astuce')).toBeNull());
});
