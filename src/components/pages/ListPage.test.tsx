import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { FlatList, StyleSheet, Text } from 'react-native';

import { usePaginatedList } from '../../hooks/usePaginatedList';
import { openScreen } from '../../testing/openScreen';
import { listOfRecord } from '../lists/listOfRecord';
import { ListPage } from './ListPage';

interface Answer {
  success: boolean;
  message?: string;
  data?: { uuid: string }[];
  pagination?: { hasMore: boolean };
}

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

  answers[0]!({ success: false, message: 'En travaux' });
  await screen.findByText('Pas de salons');
  screen.getByText('En travaux');
  fireEvent.press(screen.getByText('Réessayer'));
  await screen.findByLabelText('Chargement en cours');
  answers[1]!({ success: true, data: [{ uuid: 'Soa' }], pagination: { hasMore: true } });
  await screen.findByText('Soa');

  const list = () => screen.UNSAFE_getByType(FlatList).props;
  await act(async () => list().onEndReached());
  await screen.findByText('Chargement…');
  answers[2]!({ success: true, data: [{ uuid: 'Nour' }] });
  await screen.findByText('— fin de la liste —');
  expect(screen.getAllByText(/^(Soa|Nour)$/)).toHaveLength(2);
  await act(async () => list().refreshControl.props.onRefresh());
  await waitFor(() => expect(answers).toHaveLength(4));
  answers[3]!({ success: false, message: 'En panne' });
  // The rows stay, so a toast says that they may be old.
  await screen.findByText('En panne');
  await act(async () => list().refreshControl.props.onRefresh());
  await waitFor(() => expect(answers).toHaveLength(5));
  answers[4]!({ success: true });
  await screen.findByText('Aucun salon');

  // Opened by a link: there is no page beneath.
  fireEvent.press(screen.getByLabelText('Retour'));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
});

test.each([
  ['the tab bar, in a tab', createBottomTabNavigator, 170],
  ['the phone’s edge, elsewhere', createNativeStackNavigator, 24],
])('the last row can be scrolled clear of %s', (_, createNavigator, room) => {
  const { Navigator, Screen } = createNavigator();
  const answer = { isLoading: false, isRefreshing: false, failure: null };
  const list = listOfRecord({ ...answer, retry: jest.fn(), refresh: jest.fn() }, [{ uuid: 'Soa' }]);
  const Rows = () => (
    <ListPage
      title={null}
      list={list}
      renderItem={({ item }) => <Text>{item.uuid}</Text>}
      empty={{ title: 'Aucun salon' }}
    />
  );
  render(
    <NavigationContainer>
      <Navigator>
        <Screen name="Rows" component={Rows} />
      </Navigator>
    </NavigationContainer>,
  );
  screen.getByText('Soa');
  const { contentContainerStyle } = screen.UNSAFE_getByType(FlatList).props;
  expect(StyleSheet.flatten(contentContainerStyle)).toHaveProperty('paddingBottom', room);
});
