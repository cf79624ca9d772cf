/*
 * Opens the page of a title held at the head office and tries its phone and WhatsApp rows while
 * links cannot be opened.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { openScreen } from '../../../../testing/openScreen';
import { BookDetailScreen } from '../BookDetailScreen';

const AT_HEAD_OFFICE = 'b0000000-0000-4000-8000-000000000017';

/**
 * Waits for the button to appear, so steps can follow each other without pauses.
 */
const press = async (name: RegExp) => fireEvent.press(await screen.findByRole('button', { name }));

test('the head office is called, or the page says that it cannot be', async () => {
  // Rejecting each link makes both rows take their failure path.
  const link = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error('No such application'));
  await openScreen('BookDetail', BookDetailScreen, { params: { bookUuid: AT_HEAD_OFFICE } });
  await press(/^Contacter Tezi Varandel \(équipe\)/);
  await press(/^Appeler le /);
  await screen.findByText("Impossible d'ouvrir le téléphone.");
  await press(/^Ouvrir WhatsApp /);
  await screen.findByText("Impossible d'ouvrir WhatsApp.");
  // Exactly two links, in the order pressed.
  expect(link.mock.calls).toEqual([[expect.stringMatching(/^tel:/)], [expect.stringMatching(/\/\d+$/)]]);
  await press(/^Fermer le modal/);
  await waitFor(() => expect(screen.queryByText(/^Pour contacter l'équipe/)).toBeNull());
});
