import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';

import { usePaginatedList } from '../../hooks/usePaginatedList';
import { openScreen } from '../../testing/openScreen';
import { ListPage } from './ListPage';

type Answer = { success: boolean; data?: { uuid: string }[] };

test('a list page waits, fails, asks again, and always lets the member leave', async () => {
  const answers: ((answer: Answer) => void)[] = [];
  const fetcher = () => new Promise<Answer>((resolve) => answers.push(resolve));
  function Salons() {
    return (
      <ListPage
        title="Salons"
        list={usePaginatedList({ key: ['salons'], fetcher })}
        renderItem={({ item }) => <Text>{item.uuid}</Text>}
        failure={{ title: 'Pas de salons' }}
        empty={{ title: 'Aucun salon' }}
      />
    );
  }
  const navigation = await openScreen('Events', Salons);
  await screen.findByLabelText('Chargement en cours');
  expect(screen.queryByText('Aucun salon')).toBeNull();

  answers[0]!({ success: false });
  await screen.findByText('Pas de salons');
  fireEvent.press(screen.getByText('Réessayer'));
  await screen.findByLabelText('Chargement en cours');
  answers[1]!({ success: true, data: [{ uuid: 'Soa' }] });
  await screen.findByText('Soa');

  // Opened by a link: there is no page beneath.
  fireEvent.press(screen.getByLabelText('Retour'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
});
