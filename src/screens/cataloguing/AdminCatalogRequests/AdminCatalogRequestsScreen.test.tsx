import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { auth } from '../../../api/auth';
import { books } from '../../../api/books';
import { cataloguing } from '../../../api/cataloguing';
import { storeTokens } from '../../../api/client/session';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminCatalogRequestsScreen } from './AdminCatalogRequestsScreen';

const QueueWithDialogs = () => (
  <TeziAlertProvider>
    <AdminCatalogRequestsScreen />
  </TeziAlertProvider>
);
const openQueue = () =>
  openScreen('AdminCatalogRequests', QueueWithDialogs, { phone: '034 00 000 05' });

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
const type = (placeholder: string, text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(placeholder), text);

afterEach(() => jest.restoreAllMocks());

test('a declared loan arrives before the administrators, who add its book to the catalogue', async () => {
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeTokens(data!.accessToken, data!.refreshToken);
  await cataloguing.declareLoan({
    isbn: null,
    title: 'Les Hauteurs de Tana',
    author: 'Hary Rabe',
    publisher: null,
    publishedYear: 1990,
    coverPhotoUrl: null,
    originalLenderName: 'Miora',
    originalLenderContact: '034 00 000 98',
    approximateLoanDate: null,
    expectedReturnDate: '2027-03-01',
    returnDestinationType: 'depot',
    returnDestinationMemberId: null,
    returnDestinationDepotId: 1,
    conditionState: 'Usé',
    conditionNotes: 'Une page manque.',
  });

  await openQueue();
  await press('Approuver la demande « Les Hauteurs de Tana »');
  reads(`Engagement de retour | • Prêteur : Miora | • Contact : 034 00 000 98 |
    • Date retour : 2027-03-01 | • Destination : Dépôt relais | • État : Usé | Une page manque.`);
  screen.getByText(/^Voulez-vous ajouter "Les Hauteurs de Tana" au catalogue/);
  await press('Confirmer');
  await screen.findByText('"Les Hauteurs de Tana" ajouté au catalogue');
  await waitFor(() => expect(screen.queryByText('Les Hauteurs de Tana')).toBeNull());
  await waitFor(async () =>
    expect((await books.list({ q: 'Hauteurs de Tana' })).data).toMatchObject([
      { title: 'Les Hauteurs de Tana', published_year: 1990 },
    ]),
  );
});

test('each request rests while its own decision is on its way', async () => {
  let answer = () => undefined as void;
  const held = new Promise<void>((resolve) => (answer = resolve));
  let isRefused = false;
  interrupt((request, reply) => {
    if (request.endsWith('/approve')) return held.then(reply);
    return isRefused && request.endsWith('/reject')
      ? Response.json({ success: false, message: 'Déjà traitée.' })
      : undefined;
  });
  await openQueue();
  await button(/^Approuver la demande « Anna/);
  reads(`Wishlist | Anna Karénine | ISBN: 9782999800083 | par Léon Tolstoï |
    Éditeur : Le Messager russe · 1877 |
    Une femme quitte tout pour un officier ; un propriétaire, lui, apprend à faucher. |
    Demandeur : Miora Rasolofonirina | membre1@tezi-varandel.example`);
  reads(`Demande de catalogage | Dictionnaire des proverbes malgaches | par J. A. Houlder |
    Éditeur : Imprimerie luthérienne · 1960 | Demandeur : Tahina Rakotomavo`);
  reads(`Engagement de retour | • Prêteur : Tahina Rakotomavo |
    • Destination : Inconnue (réclamable) | • État : Usé`);
  await press(/^Approuver la demande « Anna/);
  await press('Confirmer');
  const rejectAnna = screen.getByRole('button', { name: /^Rejeter la demande « Anna/ });
  await waitFor(() => expect(rejectAnna).toBeDisabled());

  await press(/^Rejeter la demande « Dictionnaire/);
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText('Refuser la demande')).toBeNull());
  await press(/^Rejeter la demande « Dictionnaire/);
  type('Motif du refus (optionnel)', ' Trop abîmé. ');
  isRefused = true;
  await press('Confirmer');
  await screen.findByText('Déjà traitée.');
  isRefused = false;
  await press('Confirmer');
  await screen.findByText('Demande refusée');
  const body = JSON.stringify({ reason: 'Trop abîmé.' });
  expect(fetch).toHaveBeenCalledWith(expect.anything(), expect.objectContaining({ body }));
  await waitFor(() => expect(screen.queryByText(/^Dictionnaire/)).toBeNull());
  expect(rejectAnna).toBeDisabled();

  await act(async () => answer());
  await screen.findByText('Aucune donnée à afficher.');
});

test('a request may lack nearly everything, and bring its loan as text', async () => {
  const loan = { original_lender_name: 'Soa', return_destination_type: 'member' };
  const data = [
    {
      uuid: 'a',
      title: 'Angano',
      publisher: 'Karthala',
      retroactive_loan_data: '{}',
      notes: 'Don.',
    },
    { uuid: 'b', title: 'Candide', retroactive_loan_data: JSON.stringify(loan) },
  ];
  interrupt((request) =>
    request.startsWith('GET /api/admin/catalog-requests')
      ? Response.json({ success: true, data })
      : undefined,
  );
  const navigation = await openQueue();
  await screen.findByText('Angano');
  reads('Angano | par — | Éditeur : Karthala · ? | Demandeur : — | Don. | Approuver');
  reads(`Candide | par — | Demandeur : — | Engagement de retour | • Prêteur : Soa |
    • Destination : Membre spécifique | • État :`);
  await press('Retour');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});
