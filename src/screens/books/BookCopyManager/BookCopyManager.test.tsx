import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { BookCopy } from '../../../api/books';
import { copies } from '../../../api/copies';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { BookDetailScreen } from '../BookDetail/BookDetailScreen';

/** One free copy, with a member. */
const BOOK = 'b0000000-0000-4000-8000-000000000012';
const RELAY_MEMBER = '034 00 000 03';

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const openCopy = () => press(/^Administrer l'exemplaire/);
const copyNow = async () => (await copies.list(BOOK)).data?.[0];
const open = () =>
  openScreen('BookDetail', BookDetailScreen, { params: { bookUuid: BOOK }, phone: RELAY_MEMBER });

afterEach(() => jest.restoreAllMocks());

test('a relay member corrects, moves, withdraws and restores a copy', async () => {
  await open();
  await openCopy();
  await press(/^Modifier/);
  await press('Usé');
  await press('Annuler');
  await press(/^Modifier/);
  expect(screen.getByRole('button', { name: 'Usé' })).not.toBeSelected();
  reads('Disponible | État : Bon état | Chez Tahina Rakotomavo | 1 emprunt (dernier retour :');
  await press('Usé');
  fireEvent.changeText(screen.getByPlaceholderText(/^Couverture cornée/), 'Page 12 tachée');
  await press('Enregistrer');
  await screen.findByText('Exemplaire mis à jour');
  await screen.findByText('Page 12 tachée');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Fermer' })).toBeNull());
  expect(await copyNow()).toMatchObject({
    condition_state: 'Usé',
    current_location_type: 'member',
  });

  await openCopy();
  await press(/^Modifier/);
  expect(screen.getAllByRole('button', { name: 'Usé' }).at(-1)).toBeSelected();
  expect(screen.getByPlaceholderText(/^Couverture cornée/)).toHaveDisplayValue('Page 12 tachée');
  await press('Aina Ralambo');
  await press('Enregistrer');
  await screen.findByText('Chez Aina Ralambo');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Fermer' })).toBeNull());

  await openCopy();
  await press(/^Transférer vers/);
  await press('Transférer');
  await screen.findByText('Choisissez le membre ou le point relais qui reçoit cet exemplaire.');
  await press('Relais Ankorondrano');
  await press('Transférer');
  await screen.findByText('Exemplaire transféré');
  expect(await copyNow()).toMatchObject({
    current_location_type: 'depot',
    depot_name: 'Relais Ankorondrano',
  });

  await openCopy();
  await press(/^Retirer \(/);
  expect(screen.getByRole('button', { name: 'Abîmé' })).toBeSelected();
  await press('Retiré du catalogue');
  fireEvent.changeText(screen.getByPlaceholderText('Expliquez la raison…'), 'Don à une école');
  interrupt();
  await press('Confirmer');
  await screen.findByText('Exemplaire déclaré withdrawn');
  await screen.findByText('Retiré (withdrawn)');
  expect(bodiesOf('POST')).toEqual([{ status: 'withdrawn', reason: 'Don à une école' }]);

  await openCopy();
  await press('Réintégrer cet exemplaire');
  await screen.findByText('Exemplaire réintégré');
  await waitFor(() => expect(screen.queryByText('Retiré (withdrawn)')).toBeNull());
  expect(await copyNow()).not.toHaveProperty('withdrawal_status');
});

test('who moves or withdraws a lent copy knows that its loan ends, and a lost copy stays lost', async () => {
  const lent: BookCopy = {
    uuid: 'lent',
    current_location_type: 'member',
    current_holder_id: 2,
    holder_name: 'Tahina',
    active_borrow_id: 1,
    active_borrower_name: 'Soa',
    due_date: '2025-03-05T11:05:00Z',
    queue_members: [{ status: 'accepted', borrower_name: 'Hery' }],
  };
  const lost: BookCopy = { uuid: 'lost', condition_state: 'Usé', withdrawal_status: 'lost' };
  const members = [
    { id: 2, name: 'Tahina' },
    { id: 3, name: 'Noro' },
  ];
  interrupt((request) => {
    if (request.endsWith('/transfer')) {
      const data = { active_borrow_closed: 1 };
      return Response.json({ success: true, data });
    }
    // Relay members alone may receive it.
    if (request.includes('/members-search') && request.includes('relayOnly=1')) {
      return Response.json({ success: true, data: members });
    }
    return request.includes('/copies')
      ? Response.json({ success: true, data: [lent, lost] })
      : undefined;
  });
  await open();
  await press(/^Administrer l'exemplaire Usé/);
  await screen.findByText(/^Un exemplaire déclaré perdu ne peut pas/);
  expect(screen.queryByText(/^Réintégrer cet/)).toBeNull();
  await press('Fermer');

  await press("Administrer l'exemplaire");
  await press(/^Retirer \(/);
  await screen.findByText(/^L'emprunt en cours sera clôturé/);
  await press('Annuler');
  await press(/^Transférer vers/);
  reads(`
    Emprunté | État : non précisé | Chez Tahina | Emprunté par Soa — retour le 5 mars 2025 |
    File d'attente (1) | 1. | Hery | Réservé | Transférer vers`);
  screen.getByText(/^L'emprunt actif sera clôturé/);
  await press('Membre Relais');
  await press('Noro');
  expect(screen.queryByRole('button', { name: 'Tahina' })).toBeNull();
  await press('Transférer');
  await screen.findByText('Transféré (emprunt clôturé)');
  expect(bodiesOf('POST').at(-1)).toEqual({ to_location_type: 'member', to_holder_id: 3 });
});

test.each([
  [{ error_code: 'COPY_WITHDRAWN' }, /^Cet exemplaire a été retiré par un autre/, true],
  [{ message: 'Livre EN COURS DE TRANSFERT' }, /^Cet exemplaire est actuellement emprunté/, false],
  [{ message: 'Fermé le lundi.' }, 'Fermé le lundi.', false],
  [null, /^Erreur réseau/, false],
])('refused with %j', async (refusal, text, closes) => {
  interrupt((request) => {
    if (!request.startsWith('PATCH')) return undefined;
    return refusal
      ? Promise.resolve(Response.json({ success: false, ...refusal }, { status: 409 }))
      : Promise.reject(new TypeError('Network request failed'));
  });
  await open();
  await openCopy();
  await press(/^Modifier/);
  await press('Enregistrer');
  await screen.findByText(text);
  expect(screen.queryByRole('button', { name: 'Enregistrer' }) === null).toBe(closes);
});

test('a copy is put back although its move was stored without an answer', async () => {
  let isLost = true;
  interrupt((request, answer) =>
    isLost && request.startsWith('PATCH') ? loseAnswer(answer) : undefined,
  );
  await open();
  await openCopy();
  await press(/^Modifier/);
  await screen.findByText('Choisir le membre détenteur');
  await press('Siège Tezi Varandel');
  expect(screen.queryByText('Choisir le membre détenteur')).toBeNull();
  await press('Enregistrer');
  await screen.findByText(/^Erreur réseau/);
  expect(await copyNow()).toMatchObject({ current_location_type: 'unknown' });
  isLost = false;
  await press('Membre');
  await press('Enregistrer');
  await screen.findByText('Exemplaire mis à jour');
  expect(await copyNow()).toMatchObject({ current_location_type: 'member' });
});
