import { fireEvent, screen } from '@testing-library/react-native';
import { Linking } from 'react-native';

import type { PrepSheet, PrepSheetBorrow } from '../../../api/transfers';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { RelayPrepSheetScreen } from './RelayPrepSheetScreen';

const open = (phone = '034 00 000 03') =>
  openScreen('RelayPrepSheet', RelayPrepSheetScreen, { phone });

const serve = (data: PrepSheet) =>
  interrupt((request) =>
    request.endsWith('/prep-sheet') ? Response.json({ success: true, data }) : undefined,
  );

afterEach(() => jest.restoreAllMocks());

const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
const LOAN: PrepSheetBorrow = {
  borrow_uuid: 'a',
  title: 'Candide',
  author: 'Voltaire',
  borrower_name: 'Lova',
};

test.each<[changes: Partial<PrepSheetBorrow>, texts: string[]]>([
  [{}, ['Accepté — à remettre', 'Lova', 'État : non précisé']],
  [{ requested_at: hoursAgo(50), accepted_at: hoursAgo(3) }, ['Lova · accepté il y a 3 h']],
  [{ requested_at: hoursAgo(50) }, ['Lova · accepté il y a 2 j']],
  [
    { borrow_status: 'pending', requested_at: hoursAgo(26), accepted_at: hoursAgo(3) },
    ['À remettre', 'Lova · demandé il y a 1 j'],
  ],
  [
    { queue_position: 3, estimated_available_date: '2027-03-05' },
    ['Rang 3 dans la file du livre · dispo vers le 05 mars'],
  ],
  [{ queue_position: 2, estimated_available_date: 'bientôt' }, ['Rang 2 dans la file du livre']],
])('a loan with %j', async (changes, texts) => {
  serve({ to_prepare: [{ ...LOAN, ...changes }] });
  await open();
  await screen.findByText('Emprunts en attente de remise (1)');
  texts.forEach((text) => screen.getByText(text));
  screen.getByText('Aucun transfert en cours.');
  expect(!!screen.queryByText(/^Rang/)).toBe('queue_position' in changes);
  expect(screen.queryByRole('button', { name: 'Appeler Lova' })).toBeNull();
});

test('the manager sees who waits and calls them', async () => {
  const dial = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const navigation = await open();
  await screen.findByText('Relais Ankorondrano');
  const [call] = await screen.findAllByRole('button', { name: /^Appeler / });
  fireEvent.press(call!);
  expect(dial).toHaveBeenCalledWith(expect.stringMatching(/^tel:034\d{7}$/));
  await screen.findByText(/^Transferts sortants en attente \([1-9]\)$/);
  reads(`Batouala | À remettre | René Maran | Haja Randriambololona · demandé il y a 2 j |
    État : Acceptable`);
  reads(`Vers Relais d'Ambohijatovo | En attente de réponse | Escalier des Marchands, porte bleue |
    2 livres · urbain | • English for Beginners | • Essais, choix de textes`);
  fireEvent.press(screen.getByRole('button', { name: 'Gérer mes transferts' }));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'RelayTransfer',
    params: { depotId: 1, depotName: 'Relais Ankorondrano' },
  });
});

test('a batch that the other relay point has accepted can leave', async () => {
  const batch = { uuid: 'b', to_depot_name: 'Ivato', item_count: 1, transfer_type: 'régional' };
  serve({ to_send: [{ ...batch, status: 'accepted' }] });
  await open();
  await screen.findByText('Aucun emprunt en attente de remise.');
  reads(
    'Transferts sortants en attente (1) | Vers Ivato | Accepté — à envoyer | 1 livre · régional',
  );
});

test('nothing to prepare, and no relay point at all', async () => {
  serve({ depot: { name: 'Ici' } });
  await open();
  await screen.findByText("Rien à préparer pour l'instant");
  screen.getByText('Ici');
  expect(screen.queryByText(/en attente/)).toBeNull();
  screen.unmount();
  jest.restoreAllMocks();
  await open('034 00 000 06');
  await screen.findByText('Aucun point relais ne vous est rattaché.');
  screen.getByRole('button', { name: 'Réessayer' });
});
