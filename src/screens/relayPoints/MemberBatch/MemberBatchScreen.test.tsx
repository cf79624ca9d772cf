import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { Alert, Linking } from 'react-native';

import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { MemberBatchScreen } from './MemberBatchScreen';

const LIST = 'GET /api/member-batches/eligible-org-books';
const CREATE = 'POST /api/member-batches/create-org-batch';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));

const open = () =>
  openScreen('MemberBatch', MemberBatchScreen, { phone: '034 00 000 05', from: 'AdminDashboard' });
/** Presses the first of several buttons with the same label. */
const press = async (label: string | RegExp) =>
  fireEvent.press((await screen.findAllByLabelText(label))[0]!);
const search = (text: string) =>
  fireEvent.changeText(screen.getByLabelText('Rechercher un exemplaire par titre ou auteur'), text);
const findCount = (name: RegExp) => screen.findByRole('header', { name });
const createButton = (count: string) =>
  screen.getByRole('button', { name: `Créer le transfert de ${count}` });

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());
afterEach(() => jest.restoreAllMocks());

const copy = (copyUuid: string, bookUuid: string, title: string, author = 'Jean') => ({
  copyUuid,
  bookUuid,
  title,
  author,
  source: 'copy',
});
const BOOKS = [
  copy('c1', 'b1', 'Fables'),
  copy('c2', 'b1', 'Fables'),
  { ...copy('c3', 'b2', 'Candide', 'Voltaire'), conditionState: 'Usé' },
  { ...copy('', 'b3', 'Carnet'), copyUuid: undefined, source: 'legacy_book' },
];
const offer = (data: object[], rest?: object) => (request: string) =>
  request === LIST ? Response.json({ success: true, data, ...rest }) : undefined;

test('books stay picked while others are searched, and after a refusal those that are left', async () => {
  let books = BOOKS;
  interrupt((request) => {
    if (request !== CREATE) return offer(books)(request);
    books = BOOKS.slice(1);
    return Response.json({ success: false, message: 'Un des exemplaires est parti.' });
  });
  const navigation = await open();
  await press('Sélectionner Candide');
  await press('Sélectionner Carnet');
  await press('Désélectionner Candide');
  reads(
    "Candide | Voltaire | État : Usé | Carnet | Jean | (Livre legacy — pas d'exemplaire dédié)",
  );
  reads('Relais Ankorondrano | Ankorondrano - Antananarivo — Lot 14, rue du Marais · 17 livre(s)');

  search(' FABLES ');
  await findCount(/\(2 \/ 4\)$/);
  await press('Tout sélectionner');
  await press('Tout désélectionner');
  await press('Tout sélectionner');
  await press('Activer le filtre plusieurs exemplaires');
  await findCount(/\(2 \/ 4\)$/);
  // The filter counts copies among the search results only.
  search('voltaire');
  await screen.findByText(/^Aucun exemplaire ne correspond/);
  expect(screen.queryByText(/^Créer le transfert/)).toBeNull();
  await press('Réinitialiser les filtres');
  await findCount(/\(4\)$/);
  search('voltaire');
  await findCount(/\(1 \/ 4\)$/);
  search('');
  await findCount(/\(4\)$/);
  expect(screen.queryByText(/^Aucun (exemplaire|Point Relais)/)).toBeNull();

  expect(createButton('3 livres')).toBeDisabled();
  await press('Membre Relais');
  reads('Bakoly Andrianjafy | Ampefiloha - Antananarivo · Relais : Café des Jacarandas');
  await press(/^Sélectionner le membre relais/);
  await press('Avatar de Bakoly Andrianjafy — Voir le profil');
  expect(navigation.getCurrentRoute()?.name).toBe('UserProfile');
  act(() => navigation.goBack());
  await press('Point Relais');
  expect(createButton('3 livres')).toBeDisabled();
  await press('Sélectionner le point relais Café des Jacarandas');
  screen.getByRole('radio', { name: /Café des Jacarandas$/, checked: true });
  fireEvent.press(createButton('3 livres'));

  await screen.findByText('Un des exemplaires est parti.');
  const items = [{ bookUuid: 'b3' }, { copyUuid: 'c1' }, { copyUuid: 'c2' }];
  expect(bodiesOf('POST').at(-1)).toEqual({ items, toType: 'depot', toId: 2 });
  await waitFor(() => expect(createButton('2 livres')).toBeEnabled());
});

test('a batch that comes without a code says so, and can be cancelled', async () => {
  const data = { uuid: 'b1', itemCount: 1 };
  interrupt((request) =>
    request === CREATE ? Response.json({ success: true, data }) : offer(BOOKS)(request),
  );
  await open();
  await press('Sélectionner Candide');
  await press(/^Sélectionner le point relais/);
  fireEvent.press(createButton('1 livre'));
  await screen.findByText('Lot de 1 livre(s) créé.');
  await screen.findByText('Erreur lors de la génération du QR.');
  expect(screen.queryByText('Token de remise')).toBeNull();
  screen.getByRole('button', { name: 'Annuler le lot' });
});

test('a batch whose answer was lost is shown at the next try, and cancelled', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockImplementation();
  const link = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(true);
  let isCut = false;
  interrupt((request, answer) => {
    if (isCut || !request.startsWith(CREATE)) return undefined;
    isCut = true;
    return loseAnswer(answer);
  });
  const navigation = await open();
  await press('Tout sélectionner');
  await press('Membre Relais');
  await press(/^Sélectionner le membre relais/);
  await press(/^Créer le transfert/);
  await screen.findByText('Erreur réseau. Recommencez pour obtenir le code.');
  await press(/^Créer le transfert/);
  await screen.findByText('Lot en attente de validation');
  reads('10 livres à transférer | Destinataire : Voahirana Razafimandimby');
  await press('Copier le token de remise');
  const token = jest.mocked(setStringAsync).mock.lastCall?.[0] ?? '';
  reads(`Token de remise | ${token} | Valide jusqu'au 2`);
  await press('Partager via WhatsApp');
  await waitFor(() => expect(link).toHaveBeenCalledWith(expect.stringContaining(token)));

  // The books of a waiting batch cannot be sent a second time.
  const cancel = async () => {
    await press('Annuler le lot');
    act(() => void dialog.mock.lastCall?.[2]?.at(-1)?.onPress?.());
  };
  await cancel();
  await screen.findByText('Lot annulé. Les exemplaires sont de nouveau disponibles.');
  await findCount(/\([1-9]\d*\)$/);
  expect(createButton('0 livre')).toBeDisabled();

  await press('Tout sélectionner');
  await press(/^Créer le transfert/);
  dialog.mockClear();
  await press('Terminer');
  expect(dialog.mock.lastCall?.[1]).toMatch(/^Le code de ce lot ne sera plus affiché/);
  act(() => void dialog.mock.lastCall?.[2]?.at(-1)?.onPress?.());
  expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard');
});

test('the phone asks before choices are lost, the arrow does not', async () => {
  const dialog = jest.spyOn(Alert, 'alert').mockImplementation();
  const navigation = await open();
  await screen.findByText('Transfert en lot');
  await press('Tout sélectionner');
  act(() => navigation.goBack());
  expect(dialog.mock.lastCall?.[0]).toBe('Quitter le transfert en lot ?');
  expect(navigation.getCurrentRoute()?.name).toBe('MemberBatch');
  dialog.mockClear();
  await press('Retour');
  expect(dialog).not.toHaveBeenCalled();
  expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard');
});

test('an empty list says why, a failed one can be loaded again', async () => {
  let reply = (request: string): Response | undefined =>
    request === LIST ? Response.json({ success: false }, { status: 429 }) : undefined;
  interrupt((request) => reply(request));
  await open();
  await screen.findByText(/^Trop de requêtes/);
  reply = (request) => (request === LIST ? new Response('down', { status: 502 }) : undefined);
  await press('Réessayer');
  await screen.findByText('Erreur serveur (502). Veuillez réessayer.');
  const diagnostic = { message: 'Tout est parti.', stats: { 'Dans un lot': 4 }, hint: 'Patience.' };
  reply = (request) =>
    request.endsWith('/active-relays')
      ? Response.json({ success: true, data: { depots: [], members: [] } })
      : offer([], { diagnostic })(request);
  await press('Réessayer');
  await screen.findByText('Aucun exemplaire éligible.');
  screen.getByText(/Tout est parti\.[^]*• Dans un lot: 4[^]*Patience\./);
  screen.getByText('Destinataire');
  screen.getByText('Aucun Point Relais actif.');
  await press('Membre Relais');
  screen.getByText('Aucun Membre Relais actif.');
  expect(screen.queryByLabelText(/^Rechercher/)).toBeNull();
});
