import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { TeziAlert, type TeziAlertDescription } from '../../../feedback/TeziAlert';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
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
  await press('Rejeter 2 inscription(s)');
  fireEvent.changeText(
    await screen.findByPlaceholderText('Ex : numéro invalide, doublon...'),
    'Doublon',
  );
  isCut = true;
  await press('Confirmer');
  await screen.findByText('0 rejeté(s), 2 échec(s)');
});

test('a registration shows its document and those with a similar name', async () => {
  await open();
  // Lanto registered by phone: the service made up an e-mail address, which is not shown.
  await screen.findByText('Lanto Ravelomanana');
  expect(screen.queryByText('0340000079@sans-email.example')).toBeNull();
  await press('Voir les détails de Tahina Rakotomavao');
  await screen.findByText('Noms similaires trouvés (1)');
  screen.getByText('Score : 94% • typos mineurs');
  await press('Valider le certificat');
  await screen.findByText('Certificat validé');
  await waitFor(() => expect(screen.queryByLabelText('Rejeter le certificat')).toBeNull());
  await press('Agrandir le certificat de résidence');
  await screen.findByText('Certificat — Tahina Rakotomavao');
});
