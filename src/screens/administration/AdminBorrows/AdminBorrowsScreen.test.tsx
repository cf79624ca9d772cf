import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert, Modal, type AlertButton } from 'react-native';

import { adminBorrows } from '../../../api/adminBorrows';
import { auth } from '../../../api/auth';
import { borrows } from '../../../api/borrows';
import { storeTokens } from '../../../api/client/session';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminBorrowsScreen } from './AdminBorrowsScreen';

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

beforeEach(() => void jest.spyOn(Alert, 'alert').mockImplementation(() => undefined));
afterEach(() => jest.restoreAllMocks());

test('a loan is found, and gets more days, which the borrower sees', async () => {
  const asked = interrupt();
  await openLoans('active,overdue');
  await button(/Bel-Ami/);
  fireEvent.changeText(screen.getByPlaceholderText('Membre, titre, téléphone…'), ' njaka ');
  await waitFor(() => expect(screen.queryByText('Traduit de la nuit')).toBeNull());
  expect(asked).toContain('GET /api/admin/borrows?status=active&search=njaka&page=1&limit=25');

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
  expect((await screen.findByPlaceholderText(/^Ou saisir/)).props.value).toBe('');
  await press('Ajouter 14 jours');
  await press('Confirmer');
  expect(dialogs()).toEqual([
    'Confirmer: Prolonger l\'emprunt de "Bel-Ami" de 14 jours pour Njaka Ramaroson ?',
  ]);
  await answer('Confirmer');
  await screen.findByText('Emprunt prolongé de 14 jours.');
  await screen.findByText('+14j');
  expect(bodiesOf('PATCH')).toEqual([{ extraDays: 14 }]);
  const later = new Date(Date.parse(due!) + 14 * 24 * 3600 * 1000).toISOString();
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
  expect(screen.queryByText('+7j')).toBeNull();
  await openLoan('Bel-Ami');
  await press("Prolonger l'emprunt de Bel-Ami");
  await press('Ajouter 7 jours');
  await press('Confirmer');
  await answer('Confirmer');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(1);
  await press('Annuler');
  await screen.findByText('+7j');
});

test('several loans get a week, and those that failed are counted', async () => {
  interrupt((request, reply) => {
    if (!request.startsWith('PATCH') || bodiesOf('PATCH').length !== 2) return undefined;
    return reply().then(() => Response.json({ success: false, message: 'Déjà rendu.' }));
  });
  await openLoans();
  await press('Mode sélection multiple');
  for (const title of ['Bel-Ami', 'Traduit de la nuit', 'Sans famille']) {
    fireEvent.press(await screen.findByRole('checkbox', { name: `Sélectionner ${title}` }));
  }
  // A loan that the filter hides stays picked.
  await press('En retard');
  await waitFor(() => expect(screen.queryByText('Bel-Ami')).toBeNull());
  await press('Prolonger 3 emprunt(s) de 7 jours');
  await answer('Prolonger');
  await screen.findByText('2 prolongé(s), 1 échec(s)');
  expect(bodiesOf('PATCH')).toEqual([{ extraDays: 7 }, { extraDays: 7 }, { extraDays: 7 }]);
  await screen.findByText('Emprunts (admin)');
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
  interrupt((request, reply) => (request.endsWith('/force-close') ? held.then(reply) : undefined));
  const navigation = await openLoans();
  await openLoan('Bel-Ami');
  await press("Forcer la fermeture de l'emprunt de Bel-Ami");
  fireEvent.press(await screen.findByRole('radio', { name: /^Ne pas assigner/ }));
  const note = () => screen.findByPlaceholderText('Raison de la fermeture (audit)…');
  fireEvent.changeText(await note(), 'Perdu');
  act(() => navigation.navigate('Notifications'));
  act(() => navigation.goBack());
  expect(await note()).toHaveProp('value', 'Perdu');
  fireEvent(screen.UNSAFE_getAllByType(Modal).at(-1)!, 'requestClose');
  await answer('Annuler');
  expect(dialogs()).toEqual([expect.stringMatching(/^Quitter sans sauvegarder/)]);

  await press('Confirmer la fermeture');
  act(() => navigation.navigate('Notifications'));
  release();
  await waitFor(() => expect(dialogs().slice(1)).toEqual(['Succès: Emprunt clôturé.']));
});

test('a member leaves the waiting line, and the next one gets the book', async () => {
  await openLoans();
  await openLoan('Bel-Ami');
  await screen.findByText('3 personnes');
  fireEvent.press(screen.getAllByRole('button', { name: /^Éjecter/ })[0]!);
  await answer('Éjecter');
  await screen.findByText('2 personnes');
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

test('a report that does not come is told', async () => {
  cut(/export\.pdf/);
  await openLoans();
  await press('Exporter la liste en PDF (filtre: active)');
  await screen.findByText(
    "Impossible d'ouvrir le PDF. Vérifiez votre connexion ou reconnectez-vous.",
  );
});
