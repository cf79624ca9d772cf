import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { livingBooks } from '../../../api/livingBooks';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { LivingBookDetailScreen } from './LivingBookDetailScreen';

const RESERVE = 'Réserver une session avec ce livre vivant';
const DATE = 'Date de la session au format année mois jour';
const TIME = 'Heure de la session au format heure minute';
const button = (name: string) => screen.findByRole('button', { name });
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

async function openBook(search: string, phone?: string) {
  const { data } = await livingBooks.list(1, search);
  const params = { uuid: data![0]!.uuid };
  return openScreen('LivingBookDetail', LivingBookDetailScreen, { params, phone });
}

beforeEach(async () => {
  // Somebody must be signed in to look a living book up.
  await openScreen('LivingBookDetail', () => null, { params: { uuid: 'x' } });
  screen.unmount();
});
afterEach(() => jest.restoreAllMocks());

test('a reader corrects a refused date, books, and then sees the session', async () => {
  interrupt();
  await openBook('pêche');
  const reserve = await button(RESERVE);
  reads('Tahina Rakotomavo | 1 session | 5.0 | Disponible | mer | traditions | métiers');
  screen.getByText(/^Je suis parti à vingt ans sur la pirogue/);
  reads('Créneaux disponibles | Mercredi | 14:00 → 15:30 | Samedi matin');
  fireEvent.press(reserve);
  const confirm = await button('Confirmer la réservation');
  type(DATE, '2090-3-15');
  type(TIME, '14:30');
  expect(confirm).toBeDisabled();
  type(DATE, '2020-03-15');
  type('Notes pour le livre vivant', '  ');
  type('Lieu ou lien de la session', ' Chez moi ');
  expect(await button('En personne')).toHaveProp('accessibilityHint', 'Sélectionné');
  fireEvent.press(await button('Visio'));
  expect(await button('Visio')).toHaveProp('accessibilityHint', 'Sélectionné');
  expect(await button('En personne')).not.toHaveProp('accessibilityHint');
  expect(confirm).toBeEnabled();
  fireEvent.press(confirm);
  await screen.findByText('Cette date est déjà passée.');

  type(DATE, '2090-03-15');
  fireEvent.press(await button('Confirmer la réservation'));
  await screen.findByText('Réservation envoyée ! En attente de confirmation.');
  await screen.findByText('Ma session');
  expect(screen.getByText('En attente')).toBeTruthy();
  expect(screen.getByText('15/03/2090 14:30')).toBeTruthy();
  expect(screen.queryByRole('button', { name: RESERVE })).toBeNull();
  expect(bodiesOf('POST').at(-1)).toEqual({
    scheduled_at: '2090-03-15T14:30:00',
    meeting_type: 'video',
    meeting_location: 'Chez moi',
    notes: null,
  });
});

test('a booking whose answer was lost shows itself, and is not sent twice', async () => {
  const asked = interrupt((request, answer) =>
    /^POST .*\/sessions$/.test(request) ? loseAnswer(answer) : undefined,
  );
  await openBook('canal');
  fireEvent.press(await button(RESERVE));
  screen.getByText('Aucun créneau défini. Réservez une date libre via le bouton ci-dessous.');
  await button('Annuler');
  type(DATE, '2090-03-15');
  type(TIME, '09:30');
  type('Notes pour le livre vivant', ' Je viens à deux. ');
  fireEvent.press(await button('Confirmer la réservation'));
  await screen.findByText('Ma session');
  expect(screen.queryByLabelText(DATE)).toBeNull();
  expect(asked.filter((request) => request.endsWith('/sessions'))).toHaveLength(1);
  expect(bodiesOf('POST').at(-1)).toMatchObject({
    meeting_type: 'in_person',
    meeting_location: null,
    notes: 'Je viens à deux.',
  });
});

test('a slip that closes the booking loses nothing, a later opening starts anew', async () => {
  await openBook('étal');
  fireEvent.press(await button(RESERVE));
  await button('Annuler');
  type(TIME, '14:30');
  fireEvent.press(await button('Annuler'));
  fireEvent.press(await button(RESERVE));
  expect((await screen.findByLabelText(TIME)).props.value).toBe('14:30');
  fireEvent.press(await button('Annuler'));
  await waitFor(async () => {
    await new Promise((resolve) => setTimeout(resolve, 300));
    fireEvent.press(await button(RESERVE));
    expect((await screen.findByLabelText(TIME)).props.value).toBe('');
  });
});

test('the owner manages the living book, nobody books a closed one, a confirmed session has a token', async () => {
  const navigation = await openBook('étal', '034 00 000 03');
  fireEvent.press(await button('Modifier mon livre vivant'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('MyLivingBook'));
  expect(navigation.getCurrentRoute()?.params).toEqual({ editUuid: expect.any(String) });
  act(() => navigation.goBack());
  fireEvent.press(await button('Voir mes sessions'));
  expect(navigation.getCurrentRoute()).toMatchObject({ name: 'MyLivingBook', params: undefined });
  act(() => navigation.goBack());
  fireEvent.press(await button('Gérer mon livre vivant'));
  expect(navigation.getCurrentRoute()?.name).toBe('MyLivingBook');
  screen.unmount();

  await openBook('téléphone');
  await screen.findByText('Livre vivant indisponible');
  reads('1 session | 3.0 | Indisponible | silence');
  screen.getByText('Aucun créneau défini.');
  expect(screen.queryByRole('button', { name: RESERVE })).toBeNull();
  screen.unmount();

  const reading = await openBook('abeilles');
  const token = await button('Afficher mon jeton QR de session');
  reads('Ma session | Confirmée');
  reads('15:00 | Visio — lien envoyé la veille | Voir mon jeton');
  expect(screen.queryByText('TS-7911')).toBeNull();
  fireEvent.press(token);
  await screen.findByText('TS-7911');
  fireEvent.press(screen.getAllByRole('button', { name: 'Fermer' })[0]!);
  fireEvent.press(await screen.findByRole('button', { name: /^Profil de / }));
  expect(reading.getCurrentRoute()?.name).toBe('UserProfile');
});

test('a living book that is gone says so, and leads back', async () => {
  const params = { uuid: 'gone' };
  const navigation = await openScreen('LivingBookDetail', LivingBookDetailScreen, {
    params,
    from: 'TeziSarime',
  });
  await screen.findByText('Livre vivant introuvable.');
  fireEvent.press(screen.getAllByRole('button', { name: 'Retour' }).at(-1)!);
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('TeziSarime'));
});
