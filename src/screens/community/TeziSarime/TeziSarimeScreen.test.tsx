/*
 * Drives the list of living books through its rendered screen: the search, the way to the detail
 * page, and creating a book for members with and without one. interrupt collects the requests, and
 * its callback can answer one in place of the service; openScreen returns the navigation whose
 * current route shows where a press has led.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { TeziAlert } from '../../../feedback/TeziAlert';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { TeziSarimeScreen } from './TeziSarimeScreen';

const CREATE = 'Créer mon livre vivant';
/**
 * A name given as text must match the whole label, so this pins the order and the punctuation of
 * each sentence of the card.
 */
const FISHING =
  'Dix ans de pêche à Morondava, par Tahina Rakotomavo. Thèmes : mer, traditions, métiers. 1 session. Noté 5.0 sur 5. Disponible.';
const search = () => screen.getByLabelText('Rechercher un livre vivant');

afterEach(() => jest.restoreAllMocks());

test('a story is searched once the typing pauses, and its card says all that it shows', async () => {
  const asked = interrupt();
  const navigation = await openScreen('TeziSarime', TeziSarimeScreen);
  const card = await screen.findByRole('button', { name: FISHING });
  reads('Dix ans de pêche à Morondava | Disponible | Tahina Rakotomavo | Je suis parti', card);
  reads('mer | traditions | métiers | 1 session | 5.0 | Découvrir', card);
  // Three changes without a pause between them: only the last may reach the service. The expected
  // address has the space as + and è as its two UTF-8 bytes, %C3%A8.
  fireEvent.changeText(search(), 'rien');
  fireEvent.changeText(search(), '');
  fireEvent.changeText(search(), 'ta mère');
  await screen.findByText('Aucun livre vivant ne correspond à « ta mère ».');
  expect(asked.filter((request) => request.includes('&q='))).toEqual([
    'GET /api/living-books?page=1&limit=20&q=ta+m%C3%A8re',
  ]);

  fireEvent.changeText(search(), 'téléphone');
  // The label spells the word out while the badge shortens it, so each is checked by its own text.
  reads('Indispo.', await screen.findByRole('button', { name: / Indisponible\.$/ }));
  fireEvent.changeText(search(), 'ta mère');
  await screen.findByText('Aucun livre vivant ne correspond à « ta mère ».');
  // More than one button can carry this label, so the last match is pressed.
  fireEvent.press(screen.getAllByRole('button', { name: 'Effacer la recherche' }).at(-1)!);
  fireEvent.press(await screen.findByRole('button', { name: FISHING }));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'LivingBookDetail',
      params: { uuid: '7b000000-0000-4000-8000-000000000001' },
    }),
  );
});

test('who has no living book learns that creating one comes soon', async () => {
  // The mock keeps the dialog from opening; the test looks at its arguments alone.
  const dialog = jest.spyOn(TeziAlert, 'show').mockReturnValue();
  await openScreen('TeziSarime', TeziSarimeScreen);
  fireEvent.press(await screen.findByRole('button', { name: CREATE }));
  expect(dialog).toHaveBeenCalledWith(
    'Tezi Sarime — Bientôt disponible',
    expect.stringContaining('très bientôt'),
    [expect.objectContaining({ text: 'OK' })],
  );
});

test('who has one is led to it, also from the empty list inside the community tab', async () => {
  // Only the list is emptied. Undefined lets other requests through, so the sessions that prove
  // ownership still come.
  interrupt((request) =>
    request.startsWith('GET /api/living-books?')
      ? Response.json({ success: true, data: [] })
      : undefined,
  );
  // openScreen takes a component, so the prop is bound in a small wrapper.
  const Embedded = () => <TeziSarimeScreen embedded />;
  const navigation = await openScreen('TeziSarime', Embedded, { phone: '034 00 000 02' });
  const create = await screen.findByRole('button', { name: CREATE });
  expect(screen.queryByLabelText('Rechercher un livre vivant')).toBeNull();
  // Until its sessions have come, creating one comes soon.
  jest.spyOn(TeziAlert, 'show').mockReturnValue();
  // waitFor repeats the whole callback, press included, until the message for owners appears; a
  // single press could come too early.
  await waitFor(() => {
    fireEvent.press(create);
    screen.getByText(/^Vous avez déjà un livre vivant/);
  });
  expect(navigation.getCurrentRoute()?.name).toBe('MyLivingBook');
});
