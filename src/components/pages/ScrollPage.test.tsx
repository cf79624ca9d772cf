import { act, fireEvent, screen } from '@testing-library/react-native';
import { RefreshControl, Text } from 'react-native';

import { openScreen } from '../../testing/openScreen';
import { ScrollPage } from './ScrollPage';

test('pulling a page down loads all that it shows again; two taps on Back leave one page', async () => {
  const refresh = jest.fn();
  const records = [
    { isRefreshing: false, refresh: () => refresh('livre') },
    { isRefreshing: true, refresh: () => refresh('avis') },
  ];
  const Page = () => (
    <ScrollPage records={records}>
      <Text>Candide</Text>
    </ScrollPage>
  );
  const navigation = await openScreen('About', Page, { from: 'Wishlist' });
  await screen.findByText('Candide');
  const pull = screen.UNSAFE_getByType(RefreshControl).props;
  expect(pull.refreshing).toBe(true);
  pull.onRefresh!();
  expect(refresh.mock.calls).toEqual([['livre'], ['avis']]);

  const back = screen.getByRole('button', { name: 'Retour' });
  act(() => {
    fireEvent.press(back);
    fireEvent.press(back);
  });
  expect(navigation.getCurrentRoute()?.name).toBe('Wishlist');
});
