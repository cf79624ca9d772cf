import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { openScreen } from '../testing/openScreen';
import { Fab } from './Fab';

test.each([
  [
    'a relay member',
    '034 00 000 03',
    {
      'Emprunter un livre': ['MainTabs', { screen: 'Catalogue', params: { focusSearch: true } }],
      'Scanner QR de remise': ['QRScan', { mode: 'auto-scan' }],
      'Échanger mes livres': ['Transfer'],
      'Fiche de préparation': ['RelayPrepSheet'],
      'Ajouter un livre': ['AddBook'],
      'Les livres près de moi': ['BooksNearby'],
      'Mes messages': ['Messages'],
    },
  ],
  ['an administrator', '034 00 000 05', { Dashboard: ['AdminDashboard'] }],
  ['a contributor', '034 00 000 04', { 'Créer un salon': ['CorvaneForm', { salon: null }] }],
])('the quick actions of %s lead to their pages', async (_who, phone, pages) => {
  const navigation = await openScreen('Home', Fab, { phone });
  for (const [label, [name, params]] of Object.entries(pages)) {
    fireEvent.press(
      await screen.findByRole('button', { name: "Ouvrir le menu d'actions rapides" }),
    );
    fireEvent.press(await screen.findByRole('button', { name: label }));
    await waitFor(() => expect(navigation.getCurrentRoute()).toMatchObject({ name, params }));
    navigation.goBack();
  }
});

test('the menu closes again without opening anything', async () => {
  const navigation = await openScreen('Home', Fab);
  fireEvent.press(await screen.findByRole('button', { name: "Ouvrir le menu d'actions rapides" }));
  await screen.findByText('Actions rapides');
  const [close] = screen.getAllByRole('button', { name: "Fermer le menu d'actions rapides" });
  fireEvent.press(close!);
  await waitFor(() => expect(screen.queryByText('Actions rapides')).toBeNull());
  expect(navigation.getCurrentRoute()?.name).toBe('Home');
});
