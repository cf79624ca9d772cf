import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { openScreen } from '../../../testing/openScreen';
import { MessagesScreen } from './MessagesScreen';

test('conversations are found by name or by their latest words, and say what is unread', async () => {
  const navigation = await openScreen('Messages', MessagesScreen);
  await screen.findByText('2 non lus');
  const field = screen.getByLabelText('Rechercher une conversation');
  const rows = () => screen.queryAllByLabelText(/^Conversation avec /);
  expect(rows()).toHaveLength(2);

  fireEvent.changeText(field, '  SAMEDI ');
  expect(rows()).toHaveLength(1);
  fireEvent.changeText(field, ' xyz ');
  await screen.findByText('Aucune conversation ne correspond à « xyz ».');
  fireEvent.changeText(field, 'tahina');
  fireEvent.press(
    screen.getByLabelText(
      'Conversation avec Tahina Rakotomavo, 2 messages non lus — Tu passes samedi ?',
    ),
  );
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Conversation'));
});
