import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, Linking, Modal, Share, type AlertButton } from 'react-native';

import { adminBorrows, type AdminBorrowRow } from '../../../api/adminBorrows';
import { auth } from '../../../api/auth';
import { borrows } from '../../../api/borrows';
import { storeTokens } from '../../../api/client/session';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { formatDate } from '../../../utils/dates';
import { AdminBorrowsScreen } from './AdminBorrowsScreen';

jest.mock('expo-file-system', () => {
  class Entry {
    uri = 'file://emprunts.pdf';
    create() {}
    write() {}
  }
  return { Paths: {}, Directory: Entry, File: Entry };
});

const SUPER = '034 00 000 06';

const openLoans = (filter?: string, phone = SUPER) =>
  openScreen('AdminBorrows', AdminBorrowsScreen, { phone, params: { filter } });

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const openLoan = (title: string) => press(new RegExp(`^Emprunt numéro \\d+ : ${title}`));

const dialogs = () =>
  jest.mocked(Alert.alert).mock.calls.map(([title, message]) => `${title}: ${message}`);
async function answer(label: string) {
  await waitFor(() => expect(Alert.alert).toHaveBeenCalled());
  const buttons = jest.mocked(Alert.alert).mock.lastCall?.[2] as AlertButton[];
  act(() => void buttons.find(({ text }) => text === label)?.onPress?.());
}

/** The loan as its borrower's phone gets it. */
async function loanOf(phone: string, title: string) {
  const { data } = await auth.login(phone, 'demo-1234');
  await storeTokens(data!.accessToken, data!.refreshToken);
  const mine = await borrows.mine({ limit: 100 });
  return mine.data?.find((loan) => loan.title === title);
}

const cut = (path: RegExp) =>
  interrupt((request) => (path.test(request) ? Promise.reject(new TypeError('cut')) : undefined));

const loan = (facts: Partial<AdminBorrowRow>): AdminBorrowRow => ({
  borrow_uuid: 'loan',
  borrow_status: 'active',
  title: 'Bel-Ami',
  author: 'Maupassant',
  member_uuid: 'njaka',
  member_name: 'Njaka',
  queue_count: 0,
  admin_extended_count: 0,
  ...facts,
});

/** The page lists these loans alone. The service takes all that is sent. */
const listOnly = (...data: AdminBorrowRow[]) =>
  interrupt((request) => {
    const isList = request.startsWith('GET /api/admin/borrows?');
    if (!isList && !/^(POST|PATCH) .*\/borrows\//.test(request)) return undefined;
    return Response.json({ success: true, data: isList ? data : undefined });
  });

beforeEach(() => void jest.spyOn(Alert, 'alert').mockImplementation(() => undefined));
afterEach(() => jest.restoreAllMocks());

test('a row says who reads the book and until when, and its sheet where they live', async () => {
  const asked = listOnly(
    loan({
      member_phone: '034 00 000 04',
      member_email: 'njaka@example.org',
      member_address: 'Lot II',
      member_city: 'Antsirabe',
      member_latitude: -19.87,
      member_longitude: 47.03,
      // In Madagascar, both are the next day already.
      accepted_at: '2026-03-05T22:30:00Z',
      due_date: '2026-03-20T22:30:00Z',
      days_remaining: 3,
      queue_count: 150,
      admin_extended_count: 1,
      admin_extended_days: 7,
    }),
    loan({
      borrow_uuid: 'request',
      borrow_status: 'accepted',
      author: null,
      holder_uuid: 'aina',
      owner_name: 'Aina',
      lender_name: 'Aina',
      holder_city: 'Ivato',
      // In the sea, but a place.
      holder_latitude: 0,
      holder_longitude: 0,
      queue_members: [{ borrow_uuid: 'next', borrower_name: 'Fidy', status: 'accepted' }, {}],
    }),
    loan({
      borrow_uuid: 'late',
      borrow_status: 'overdue',
      days_overdue: 4,
      queue_count: 12,
      holder_uuid: 'aina',
      owner_name: 'Aina',
    }),
    loan({ borrow_uuid: 'returning', borrow_status: 'return_pending' }),
  );
  const navigation = await openLoans('overdue');
  const rows = await screen.findAllByRole('button', { name: /^Emprunt numéro/ });
  reads(
    '#1 | Bel-Ami | Maupassant | Njaka | Du 06/03 au 21/03 | 3j restants | File : 99+ | +7j',
    rows[0],
  );
  reads('#2 | Bel-Ami | Auteur inconnu | Njaka → Aina | Du — au — | 0j restants', rows[1]);
  reads('#3 | Bel-Ami | Maupassant | Njaka | Du — au — | 4j de retard | File : 12', rows[2]);
  expect(rows[2]).toHaveAccessibleName('Emprunt numéro 3 : Bel-Ami par Njaka, 4j de retard');

  fireEvent.press(rows[0]!);
  await button("Prolonger l'emprunt de Bel-Ami");
  reads(
    `Emprunteur actuel (détenteur) | N | Njaka | 034 00 000 04 | njaka@example.org |
    Lot II, Antsirabe | -19.87000, 47.03000 | Voir sur la carte`,
  );
  reads(
    `Emprunté le | 6 mars 2026 | À rendre le | 21 mars 2026 |
    Prolongé par admin : +7j (1/2)`,
  );
  const openLink = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  fireEvent.press(screen.getByRole('link', { name: 'Envoyer un email à njaka@example.org' }));
  expect(openLink).toHaveBeenCalledWith('mailto:njaka@example.org');
  await press('Fermer le détail');

  await press(/^Emprunt numéro 2/);
  await screen.findByLabelText('Prolongation impossible — emprunt non remis');
  reads('Emprunteur | N | Njaka | Non renseigné | Non renseigné');
  reads('2 personnes | #1 | Fidy | Accepté | #2 | Membre | En attente');
  await press("Forcer la fermeture de l'emprunt de Bel-Ami");
  await screen.findByText(
    /^Le livre n'a jamais été remis .* annule la demande \(détenteur : Aina\)\.$/,
  );
  reads("Maison de quartier d'Analakely | Analakely - Antananarivo · Sans responsable rattaché");
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText(/^Le livre n'a jamais été remis/)).toBeNull());
  fireEvent.press(screen.getByRole('link', { name: 'Voir la position de Aina sur la carte' }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Map'));
  expect(navigation.getCurrentRoute()?.params).toEqual({
    focusLat: 0,
    focusLng: 0,
    focusLabel: 'Aina',
    focusSub: 'Ivato',
  });
  act(() => navigation.goBack());
  await press(/^Emprunt numéro 4/);
  await screen.findByLabelText(/^Retour en cours — prolongation impossible/);
  await press('Fermer le détail');

  await press('Mode sélection multiple');
  const boxes = await screen.findAllByRole('checkbox');
  const isClosed = boxes.map(({ props }) => props.accessibilityState.disabled);
  expect(isClosed).toEqual([false, true, false, true]);
  for (const [name, status] of [
    ['En cours', 'active'],
    ['Demandes en attente', 'pending%2Caccepted'],
    ['Retours en cours', 'relay_pending%2Creturn_pending'],
  ] as const) {
    await press(name);
    const request = `GET /api/admin/borrows?status=${status}&page=1&limit=25`;
    await waitFor(() => expect(asked).toContain(request));
  }
});

test('where nobody waits, a book can only be forced on to its borrower', async () => {
  listOnly(loan({ book_copy_uuid: '0123456789abcdef' }));
  await openLoans();
  await openLoan('Bel-Ami');
  await press("Forcer le transfert de l'emprunt de Bel-Ami");
  const confirm = await button('Confirmer le transfert forcé');
  expect(confirm).toBeDisabled();
  reads("Bel-Ami | Njaka | Exemplaire #01234567 | Aucun membre en file d'attente");
  expect(
    screen.getByRole('radio', { name: 'Transférer au suivant en file (indisponible — file vide)' }),
  ).toBeDisabled();
  fireEvent.press(screen.getByRole('radio', { name: "Transférer à l'emprunteur (activer)" }));
  await screen.findByText(/^Action admin sans scan QR : l'emprunt sera ACTIVÉ/);
  fireEvent.changeText(screen.getByLabelText('Note admin (optionnel)'), ' Remis en main propre ');
  fireEvent.press(confirm);
  await waitFor(() => expect(dialogs()).toEqual(['Succès: Transfert forcé effectué.']));
  expect(bodiesOf('POST').at(-1)).toEqual({
    action: 'transfer_to_borrower',
    note: 'Remis en main propre',
  });
});

test('a loan is found, and gets more days, which the borrower sees', async () => {
  const asked = interrupt();
  await openLoans('active,overdue');
  await screen.findByText('Le Rouge et le Noir');
  fireEvent.changeText(screen.getByPlaceholderText('Membre, titre, téléphone…'), ' njaka ');
  await waitFor(() => expect(screen.queryByText('Le Rouge et le Noir')).toBeNull());
  await waitFor(() =>
    expect(asked).toContain('GET /api/admin/borrows?status=active&search=njaka&page=1&limit=25'),
  );

  const { due_date: due } = (await loanOf('034 00 000 04', 'Bel-Ami'))!;
  await loanOf(SUPER, '');
  await openLoan('Bel-Ami');
  await press("Prolonger l'emprunt de Bel-Ami");
  fireEvent.changeText(await screen.findByPlaceholderText(/^Ou saisir/), '61');
  await press('Confirmer');
  await screen.findByText('Entrez un nombre de jours entre 1 et 60.');
  await press('Annuler');
  await openLoan('Bel-Ami');
  await press("Prolonger l'emprunt de Bel-Ami");
  await waitFor(() => expect(screen.getByPlaceholderText(/^Ou saisir/)).toHaveProp('value', ''));
  expect(await button('Confirmer')).toBeDisabled();
  screen.getByText('Prolongations utilisées : 0/2');
  await press('Ajouter 14 jours');
  const later = new Date(Date.parse(due!) + 14 * 24 * 3600 * 1000).toISOString();
  screen.getByText(`Nouvelle date de retour : ${formatDate(later, { weekday: undefined })}`);
  fireEvent.changeText(screen.getByLabelText('Raison (optionnel)'), ' Grève des bus ');
  await press('Confirmer');
  expect(dialogs()).toEqual([
    'Confirmer: Prolonger l\'emprunt de "Bel-Ami" de 14 jours pour Njaka Ramaroson ?',
  ]);
  await answer('Confirmer');
  await screen.findByText('Emprunt prolongé de 14 jours.');
  await screen.findByText('+14j');
  expect(bodiesOf('PATCH')).toEqual([{ extraDays: 14, note: 'Grève des bus' }]);
  expect(await loanOf('034 00 000 04', 'Bel-Ami')).toMatchObject({ due_date: later });
});

test('days whose answer was lost are not given twice', async () => {
  const asked = interrupt((request, reply) =>
    request.startsWith('PATCH') ? loseAnswer(reply) : undefined,
  );
  await openLoans();
  await screen.findByText('Traduit de la nuit');
  fireEvent.changeText(screen.getByPlaceholderText(/^Membre, titre/), 'Bel-Ami');
  await waitFor(() => expect(screen.queryByText('Traduit de la nuit')).toBeNull());
  expect(screen.queryByText('+1j')).toBeNull();
  await openLoan('Bel-Ami');
  await press("Prolonger l'emprunt de Bel-Ami");
  fireEvent.changeText(await screen.findByPlaceholderText(/^Ou saisir/), '1');
  await press('Confirmer');
  expect(dialogs()[0]).toMatch(/de 1 jour pour Njaka Ramaroson \?$/);
  await answer('Confirmer');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(1);
  expect(screen.getByPlaceholderText(/^Ou saisir/)).toHaveProp('value', '1');
  await press('Annuler');
  await screen.findByText('+1j');
});

test('several loans get a week, and those that failed are counted', async () => {
  interrupt((request, reply) => {
    if (!request.startsWith('PATCH') || bodiesOf('PATCH').length !== 2) return undefined;
    return reply().then(() => Response.json({ success: false, message: 'Déjà rendu.' }));
  });
  const navigation = await openLoans();
  await press('Mode sélection multiple');
  for (const title of ['Bel-Ami', 'Traduit de la nuit', 'Sans famille']) {
    fireEvent.press(await screen.findByRole('checkbox', { name: `Sélectionner ${title}` }));
  }
  const picked = screen.getByRole('checkbox', { name: 'Désélectionner Bel-Ami' });
  expect(picked).toBeChecked();
  screen.getByText('3 sélectionné(s)');
  fireEvent.press(picked);
  screen.getByText('2 sélectionné(s)');
  fireEvent.press(screen.getByRole('checkbox', { name: 'Sélectionner Bel-Ami' }));
  // A loan that the filter hides stays picked.
  await press('En retard');
  await waitFor(() => expect(screen.queryByText('Bel-Ami')).toBeNull());
  await press('Prolonger 3 emprunt(s) de 7 jours');
  await answer('Prolonger');
  await screen.findByText('2 prolongé(s), 1 échec(s)');
  expect(bodiesOf('PATCH')).toEqual([{ extraDays: 7 }, { extraDays: 7 }, { extraDays: 7 }]);
  await screen.findByText('Emprunts (admin)');
  await press('Retour');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});

test('whoever leaves while several loans are extended, and comes back, does not extend them twice', async () => {
  interrupt();
  await openLoans();
  await button(/Bel-Ami/);
  const { data = [] } = await adminBorrows.list({ status: 'active', page: 1, limit: 2 });
  const extendAll = () => adminBorrows.extendAll(data, 7, () => undefined);
  expect(await Promise.all([extendAll(), extendAll()])).toEqual([2, 2]);
  expect(bodiesOf('PATCH')).toHaveLength(2);
});

test('without a network no loan is closed; with one its copy goes where it was said', async () => {
  const asked = cut(/api\/depots/);
  await openLoans();
  await openLoan('Bel-Ami');
  await press("Forcer la fermeture de l'emprunt de Bel-Ami");
  await waitFor(() =>
    expect(dialogs()).toEqual(['Erreur: Impossible de charger les destinations.']),
  );
  expect(asked.filter((request) => request.includes('force-close'))).toEqual([]);

  jest.mocked(fetch).mockRestore();
  interrupt();
  await press("Forcer la fermeture de l'emprunt de Bel-Ami");
  fireEvent.press(
    await screen.findByRole('radio', {
      name: /^Sélectionner Maison de quartier.*sans responsable/,
    }),
  );
  await screen.findByText(/n'a pas de responsable rattaché/);
  reads('Café des Jacarandas | Responsable : Bakoly Andrianjafy · Isoraka - Antananarivo');
  reads('Bakoly Andrianjafy | Relais : Café des Jacarandas · Ampefiloha - Antananarivo');
  fireEvent.press(screen.getByRole('radio', { name: /^Sélectionner Café des Jacarandas/ }));
  fireEvent.changeText(
    screen.getByPlaceholderText('Raison de la fermeture (audit)…'),
    ' Perdu de vue ',
  );
  await press('Confirmer la fermeture');
  await waitFor(() => expect(dialogs()).toContain('Succès: Emprunt clôturé.'));
  expect(bodiesOf('POST')).toEqual([{ depotId: 2, note: 'Perdu de vue' }]);
  await waitFor(() => expect(screen.queryByText('Bel-Ami')).toBeNull());
  expect(await loanOf('034 00 000 04', 'Bel-Ami')).toMatchObject({ status: 'returned' });
});

test('where no relay is in service, the copy goes back to its former holder at once', async () => {
  interrupt((request) =>
    /^GET \/api\/depots/.test(request) ? Response.json({ success: true, data: [] }) : undefined,
  );
  await openLoans();
  await openLoan('Bel-Ami');
  await press("Forcer la fermeture de l'emprunt de Bel-Ami");
  await waitFor(() =>
    expect(dialogs()).toEqual([
      expect.stringMatching(/^Aucune destination: /),
      'Succès: Emprunt clôturé.',
    ]),
  );
  expect(bodiesOf('POST').at(-1)).toEqual({});
});

test('a forced closing outlasts a look at another page, and ends behind one', async () => {
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  let isRefused = true;
  interrupt((request, reply) => {
    if (!request.endsWith('/force-close')) return undefined;
    return isRefused ? Response.json({ success: false, message: 'Non.' }) : held.then(reply);
  });
  const navigation = await openLoans();
  await openLoan('Bel-Ami');
  await press("Forcer la fermeture de l'emprunt de Bel-Ami");
  await screen.findByText(/^L'exemplaire est actuellement chez Njaka Ramaroson/);
  expect(await button('Confirmer la fermeture')).toBeDisabled();
  fireEvent.press(screen.getAllByRole('radio', { name: /^Sélectionner le membre relais/ })[0]!);
  await press('Confirmer la fermeture');
  await waitFor(() => expect(dialogs()).toEqual(['Erreur: Non.']));
  isRefused = false;
  fireEvent.press(await screen.findByRole('radio', { name: /^Ne pas assigner/ }));
  const note = () => screen.findByPlaceholderText('Raison de la fermeture (audit)…');
  fireEvent.changeText(await note(), 'Perdu');
  act(() => navigation.navigate('Notifications'));
  act(() => navigation.goBack());
  expect(await note()).toHaveProp('value', 'Perdu');
  fireEvent(screen.UNSAFE_getAllByType(Modal).at(-1)!, 'requestClose');
  await waitFor(() => expect(dialogs().at(-1)).toMatch(/^Quitter sans sauvegarder/));
  await answer('Annuler');

  await press('Confirmer la fermeture');
  act(() => navigation.navigate('Notifications'));
  release();
  await waitFor(() => expect(dialogs().slice(2)).toEqual(['Succès: Emprunt clôturé.']));
  expect(bodiesOf('POST').slice(1)).toEqual([
    { destinationMemberUuid: expect.any(String) },
    { note: 'Perdu' },
  ]);
});

test('a member leaves the waiting line, and the next one gets the book', async () => {
  // They are gone before the list has come again.
  const asked: string[] = interrupt((request) => {
    const hasLeft = asked.some((each) => each.endsWith('/queue/eject'));
    const isList = request.startsWith('GET /api/admin/borrows?');
    return hasLeft && isList ? new Promise(() => {}) : undefined;
  });
  await openLoans();
  await openLoan('Bel-Ami');
  await screen.findByText('3 personnes');
  const [first, second] = screen.getAllByRole('button', { name: /^Éjecter/ });
  fireEvent.press(first!);
  await answer('Éjecter');
  await screen.findByText('2 personnes');
  expect(screen.getAllByRole('button', { name: /^Éjecter/ })[0]).toHaveAccessibleName(
    second!.props.accessibilityLabel,
  );
  expect(dialogs()).toContain("Succès: Membre retiré de la file d'attente.");

  await press("Forcer le transfert de l'emprunt de Bel-Ami");
  await screen.findByText("2 en file d'attente");
  fireEvent.press(screen.getByRole('radio', { name: 'Transférer au suivant en file' }));
  await press('Confirmer le transfert forcé');
  await waitFor(() => expect(dialogs().at(-1)).toMatch(/^Succès: Le livre est maintenant chez/));
  expect(await loanOf('034 00 000 04', 'Bel-Ami')).toMatchObject({ status: 'returned' });
});

test('administrators see no forced actions, and a loan extended twice gets no more', async () => {
  await openLoans(undefined, '034 00 000 05');
  fireEvent.changeText(await screen.findByPlaceholderText('Membre, titre, téléphone…'), 'baiboly');
  await openLoan('Ny Baiboly');
  await screen.findByText('Prolongé par admin : +14j (2/2)');
  expect(await button("Prolonger l'emprunt de Ny Baiboly")).toBeDisabled();
  expect(screen.queryByText('Forcer la fermeture')).toBeNull();
});

test.each([
  ['nothing', () => Promise.reject(new TypeError('cut'))],
  ['a page of a café', () => new Response('<html></html>')],
])('a report opens, and %s in its place is told', async (_what, reply) => {
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: Share.sharedAction });
  let isCut = false;
  const asked = interrupt((request) =>
    isCut && request.includes('export.pdf') ? reply() : undefined,
  );
  await openLoans('overdue');
  fireEvent.changeText(await screen.findByPlaceholderText(/^Membre, titre/), 'njaka');
  await waitFor(() => expect(asked.join()).toContain('search=njaka'));
  const name = 'Exporter la liste en PDF (filtre: overdue)';
  await press(name);
  await screen.findByText(/^PDF ouvert/);
  expect(share).toHaveBeenCalledWith({ url: 'file://emprunts.pdf' });
  expect(asked).toContain('GET /api/admin/borrows/active/export.pdf?status=overdue&search=njaka');

  isCut = true;
  await waitFor(async () => expect(await button(name)).toBeEnabled());
  await press(name);
  await screen.findByText(
    "Impossible d'ouvrir le PDF. Vérifiez votre connexion ou reconnectez-vous.",
  );
  expect(share).toHaveBeenCalledTimes(1);
});
