import { fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { openScreen } from '../../testing/openScreen';
import { lazyScreen } from './lazyScreen';

const Greeting = () => <Text>Bonjour</Text>;

test('a page whose code could not be loaded can be asked for again', async () => {
  const load = jest.fn(async () => Greeting);
  await openScreen('About', lazyScreen(load.mockRejectedValueOnce(new Error('Failed to fetch'))));
  fireEvent.press(await screen.findByRole('button', { name: 'Réessayer' }));
  await screen.findByText('Bonjour');
});
