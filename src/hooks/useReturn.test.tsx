import { act, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';

import { openScreen } from '../testing/openScreen';
import { useReturn } from './useReturn';

test('a page hears when the member is back, not when it opens', async () => {
  const tell = jest.fn();
  function Page() {
    useReturn(tell);
    return <Text>Ma page</Text>;
  }
  const navigation = await openScreen('Home', Page);
  await screen.findByText('Ma page');
  act(() => navigation.navigate('About'));
  expect(tell).not.toHaveBeenCalled();
  act(() => navigation.goBack());
  await waitFor(() => expect(tell).toHaveBeenCalledTimes(1));
});
