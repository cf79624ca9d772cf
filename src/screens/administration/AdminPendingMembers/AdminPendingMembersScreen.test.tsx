import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { AccessibilityInfo } from 'react-native';

import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminPendingMembersScreen } from './AdminPendingMembersScreen';

const open = () =>
  openScreen('AdminPendingMembers', AdminPendingMembersScreen, { phone: '034 00 000 05' });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

function confirmAll() {
  jest
    .spyOn(TeziAlert, 'show')
    .mockImplementation(
      (({ buttons }: TeziAlertDescription) =>
        void buttons?.at(-1)?.onPress?.()) as typeof TeziAlert.show,
    );
}

beforeEach(confirmAll);
afterEach(() => jest.restoreAllMocks());

test('a registration is read whole, with those who may be the same person', async () => {
  // In Madagascar, it is the next day already.
  const registered = { created_at: '2026-03-05T22:30:00Z', status: 'pending_admin' };
  const hery = {
    ...registered,
    uuid: 'a',
    name: 'Hery',
    phone: '034 00 000 90',
    email: 'hery@example.org',
    city: 'Ivato',
    preferred_genres: ['Roman', 'Poésie', 'Conte', 'Essai', 'Théâtre'],
    bio: 'Je lis le soir.',
    residence_doc_url: '/a.jpg',
    residence_doc_verified: 0,
  };
  const members = [
    hery,
    { ...registered, uuid: 'b', name: 'Zo', phone: '034 00 000 91', residence_doc_url: '/b.jpg' },
    { ...registered, uuid: 'c', name: 'Fara', phone: '034 00 000 92' },
  ];
  const items = [
    {
      uuid: 's',
      name: 'Héry',
      status: 'active',
      phone: '034 00 000 93',
      similarity_score: 0.876,
      match_type: 'substring',
    },
    { uuid: 't', name: 'Hary', status: 'suspended' },
    { uuid: 'u', name: 'Hery', status: 'rejected', match_type: 'exact_normalized' },
    { uuid: 'v', name: 'Heri', status: 'pending_admin' },
    { uuid: 'w', name: 'Ery', status: 'pending_phone' },
  ];
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  interrupt((request) => {
    const [, rest] = /^GET \/api\/admin\/members(.*)/.exec(request) ?? [];
    if (rest === '/a')
      return Response.json({ success: true, data: { ...hery, address: 'Lot II' } });
    if (rest?.includes('similar')) return Response.json({ success: true, data: { items } });
    if (request === 'GET /b.jpg') return new Response('', { status: 404 });
    if (rest === '/b') return Response.json({ success: false });
    if (rest) return Response.json({ success: true, data: members });
    return request.endsWith('/approve')
      ? held.then(() => Response.json({ success: true }))
      : undefined;
  });
  const navigation = await open();
  await screen.findByText('Hery');
  reads(
    `Hery | 034 00 000 90 | hery@example.org | Ivato | Inscrit le 6 mars 2026 |
    Certificat rejeté | Roman | Poésie | Conte | Essai | Je lis le soir. | Voir les informations`,
  );
  reads('Zo | 034 00 000 91 | Non précisé | Inscrit le 6 mars 2026 | Certificat à vérifier');
  reads('Fara | 034 00 000 92 | Non précisé | Inscrit le 6 mars 2026 | Aucun certificat');

  await press('Voir les détails de Hery');
  await screen.findByText('Noms similaires trouvés (5)');
  reads(
    `Hery | Statut : pending_admin | Téléphone | 034 00 000 90 | Email | hery@example.org |
    Ville | Ivato | Adresse | Lot II | Bio | Je lis le soir. |
    Genres préférés | Roman | Poésie | Conte | Essai | Théâtre | Inscrit le | 6 mars 2026`,
  );
  reads('Certificat de résidence | Rejeté');
  reads('Héry | Actif | 034 00 000 93 | Score : 88% • nom partiellement contenu | Voir');
  reads('Hary | Suspendu | Score : 0% • similarité');
  reads('Hery | Rejeté | Score : 0% • nom identique');
  reads('Heri | En attente | Score');
  reads('Ery | OTP en cours | Score');
  expect(screen.queryByLabelText('Rejeter le certificat')).toBeNull();
  await press('Voir le profil de Héry');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'UserProfile',
      params: { userUuid: 's' },
    }),
  );
  act(() => navigation.goBack());

  // Only the shorter record of the list can be read, and there is no search for similar names.
  await press('Voir les détails de Zo');
  await screen.findByText('Statut : pending_admin');
  await screen.findByText('Document indisponible');
  expect(screen.queryByText(/similaire/)).toBeNull();
  fireEvent.press(screen.getAllByRole('button', { name: 'Approuver Zo' }).at(-1)!);
  await waitFor(() =>
    expect(TeziAlert.show).toHaveBeenLastCalledWith(
      expect.objectContaining({ message: expect.stringMatching(/^Approuver Zo \?/) }),
    ),
  );
  expect(screen.queryByText('Statut : pending_admin')).toBeNull();
  await waitFor(() => expect(screen.getByRole('button', { name: 'Rejeter Zo' })).toBeDisabled());
  expect(screen.getByRole('button', { name: 'Rejeter Fara' })).toBeEnabled();
  release();
  await screen.findByText('Zo approuvé');
});

test('who is let in leaves the list; a refused rejection keeps its reason', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/reject')
      ? Response.json({ success: false, message: 'Déjà décidé.' })
      : undefined,
  );
  await open();
  await press('Approuver Hery Rakotonirina');
  await screen.findByText('Hery Rakotonirina approuvé');
  expect(screen.queryByText('Hery Rakotonirina')).toBeNull();

  await press('Rejeter Nomena Razafindrakoto');
  await screen.findByText(/^Nomena Razafindrakoto — \d/);
  await press('Confirmer');
  await screen.findByText('Champs requis manquants.');
  const reason = () => screen.getByPlaceholderText('Ex : numéro invalide, doublon...');
  fireEvent.changeText(reason(), ' Doublon ');
  await press('Confirmer');
  await screen.findByText('Déjà décidé.');
  expect(reason()).toHaveProp('value', ' Doublon ');
  isRefused = false;
  await press('Confirmer');
  await screen.findByText('Nomena Razafindrakoto rejeté');
  expect(bodiesOf('PATCH').at(-1)).toEqual({ reason: 'Doublon' });
});

test('without a network, a press gives one message', async () => {
  let isCut = false;
  interrupt(() => (isCut ? Promise.reject(new TypeError('Network request failed')) : undefined));
  await open();
  const button = await screen.findByRole('button', { name: 'Approuver Hery Rakotonirina' });
  isCut = true;
  // A toast leaves the page while the test waits. Each is also read out, once.
  const said = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  fireEvent.press(button);
  await screen.findByText(/réseau|connexion/i, {}, { timeout: 20_000 });
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(said).toHaveBeenCalledTimes(1);
});

test('members whose approval failed stay listed, and are picked anew', async () => {
  let isCut = false;
  const asked: string[] = interrupt((request) => {
    if (isCut) return Promise.reject(new TypeError('Network request failed'));
    if (request.endsWith('000000000078/approve')) return Response.json({ success: false });
    if (request.endsWith('000000000080/approve')) return new Response('', { status: 502 });
    // The reload after the run fails: approved members have left the list all the same.
    const isReload = asked.some((other) => other.endsWith('/approve'));
    return isReload && request.includes('status=pending_admin')
      ? new Response('', { status: 502 })
      : undefined;
  });
  await open();
  await press('Mode sélection multiple');
  await press('Tout sélectionner');
  await screen.findByText('8/8');
  await press('Tout sélectionner');
  screen.getByText('0/8');
  await press('Tout sélectionner');
  fireEvent.press(screen.getByRole('checkbox', { name: 'Désélectionner Hery Rakotonirina' }));
  screen.getByText('7/8');
  await press('Tout sélectionner');
  const ask = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  await press('Approuver 8 inscription(s)');
  const [{ buttons }] = ask.mock.lastCall as unknown as [TeziAlertDescription];
  act(() => void buttons?.at(-1)?.onPress?.());
  await screen.findByText('6 approuvé(s), 2 échec(s)');
  await waitFor(() => expect(screen.queryByText('Lanto Ravelomanana')).toBeNull());
  // Another decision must not fall on those whose approval failed: they are picked anew.
  await press('Mode sélection multiple');
  expect(screen.getByRole('button', { name: 'Rejeter 0 inscription(s)' })).toBeDisabled();
  await press('Tout sélectionner');
  fireEvent.press(screen.getAllByRole('checkbox')[0]!);
  await press('Rejeter 1 inscription(s)');
  await screen.findByText('1 inscription(s) seront rejetées avec le même motif.');
  await press('Confirmer');
  await screen.findByText('Veuillez indiquer un motif');
  fireEvent.changeText(
    await screen.findByPlaceholderText('Ex : numéro invalide, doublon...'),
    'Doublon',
  );
  isCut = true;
  await press('Confirmer');
  await screen.findByText('0 rejeté(s), 1 échec(s)');
});

test('a registration shows its document and those with a similar name', async () => {
  interrupt();
  const navigation = await open();
  // Lanto registered by phone: the service made up an e-mail address, which is not shown.
  await screen.findByText('Lanto Ravelomanana');
  expect(screen.queryByText('0340000079@sans-email.example')).toBeNull();
  await press('Voir les détails de Tahina Rakotomavao');
  await screen.findByText('Noms similaires trouvés (1)');
  screen.getByText('Score : 94% • typos mineurs');
  await press('Valider le certificat');
  await screen.findByText('Certificat validé');
  await waitFor(() => expect(screen.queryByLabelText('Rejeter le certificat')).toBeNull());
  const picture = { name: 'Agrandir le certificat de résidence', disabled: false };
  fireEvent.press(await screen.findByRole('button', picture));
  await screen.findByText('Certificat — Tahina Rakotomavao');
  fireEvent(screen.UNSAFE_getAllByType(Image).at(-1)!, 'error');
  screen.getByText('Document indisponible');
  await press("Fermer l'apercu du document");
  await press('Fermer');

  await press('Voir les détails de Zo Andriamanalina');
  await screen.findByText('Aucun nom similaire trouvé');
  await press('Rejeter le certificat');
  await waitFor(() => expect(screen.queryByLabelText('Rejeter le certificat')).toBeNull());
  screen.getByRole('button', { name: 'Valider le certificat' });
  expect(bodiesOf('PATCH')).toEqual([{ verified: 1 }, { verified: 0 }]);
  fireEvent.press(screen.getAllByRole('button', { name: 'Rejeter Zo Andriamanalina' }).at(-1)!);
  await screen.findByText(/^Zo Andriamanalina — \d/);
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText(/^Zo Andriamanalina — \d/)).toBeNull());

  await press(/^Avatar de Nomena/);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('UserProfile'));
  act(() => navigation.goBack());
  await press('Retour');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});
