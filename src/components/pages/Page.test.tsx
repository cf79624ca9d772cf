import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { NetworkError, RefusedError } from '../../api/client/errors';
import { openScreen } from '../../testing/openScreen';
import { reads } from '../../testing/reads';
import { Page } from './Page';
import { RecordPlaceholder } from './RecordPlaceholder';

test('a page has its title, its way back, and its buttons at the foot', async () => {
  const leave = jest.fn();
  const Room = () => (
    <Page
      title="Salon"
      subtitle="3 membres"
      right={<Text>Menu</Text>}
      footer={<Text>Écrire</Text>}
      backLabel="Quitter le salon"
      onBack={leave}
    >
      <Text>Bonjour</Text>
    </Page>
  );
  await openScreen('About', Room);
  await screen.findByText('Bonjour');
  reads('Salon | 3 membres | Menu | Bonjour | Écrire');
  fireEvent.press(screen.getByRole('button', { name: 'Quitter le salon' }));
  expect(leave).toHaveBeenCalledTimes(1);
});

const refusal = new RefusedError('Livre introuvable');

test.each([
  ['loads', null, null, 'Livre | …'],
  [
    'is refused',
    refusal,
    refusal.message,
    'Livre introuvable | Il a été retiré. | Réessayer | Retour',
  ],
  [
    'did not come',
    new NetworkError(),
    'Connexion indisponible.',
    'Connexion indisponible. | Réessayer | Retour',
  ],
])('in place of a record that %s', async (_, error, failure, texts) => {
  const retry = jest.fn();
  const record = { answer: undefined, error, failure, retry };
  const Book = () => (
    <RecordPlaceholder title="Livre" record={record} refused={{ text: 'Il a été retiré.' }}>
      <Text>…</Text>
    </RecordPlaceholder>
  );
  const navigation = await openScreen('About', Book, { from: 'Wishlist' });
  await screen.findByText('Livre');
  reads(texts);
  if (!failure) return;
  fireEvent.press(screen.getByText('Réessayer'));
  expect(retry).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByText('Retour'));
  expect(navigation.getCurrentRoute()?.name).toBe('Wishlist');
});
