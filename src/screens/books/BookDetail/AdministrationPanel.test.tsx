import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { books } from '../../../api/books';
import { openScreen } from '../../../testing/openScreen';
import { BookDetailScreen } from './BookDetailScreen';

/** "Cyrano de Bergerac", which has one copy. */
const BOOK = 'b0000000-0000-4000-8000-000000000012';

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

test('an administrator corrects a title, withdraws its only copy and brings it back', async () => {
  await openScreen('BookDetail', BookDetailScreen, {
    params: { bookUuid: BOOK, adminMode: true },
    phone: '034 00 000 05',
  });
  await press('Modifier les informations du livre');
  expect(screen.getByLabelText('État')).toHaveDisplayValue('Bon état');
  type('Année', 'vers 1897');
  type('Pages', '');
  // The service refuses a title without a name: what was typed stays.
  type('Titre', '');
  await press('Enregistrer les modifications du livre');
  await waitFor(async () =>
    expect(await screen.findByLabelText('Enregistrer les modifications du livre')).toBeEnabled(),
  );
  type('Titre', 'Cyrano');
  await press('Enregistrer les modifications du livre');
  await screen.findByText('Livre modifié');
  await screen.findByRole('header', { name: 'Cyrano' });
  const { data: saved } = await books.get(BOOK);
  expect([saved?.title, saved?.published_year]).toEqual(['Cyrano', undefined]);

  await press('Retirer le livre du catalogue');
  await press('Abîmé');
  type('Détails (optionnel)', '  Mouillé  ');
  await press('Confirmer le retrait du catalogue');
  await press('Réintégrer Cyrano');
  await screen.findByText('Modifier les informations');
  expect((await books.get(BOOK)).data?.withdrawal_status).toBeUndefined();
});
