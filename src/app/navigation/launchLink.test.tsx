import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, render, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { auth } from '../../api/auth';
import { storeSession } from '../../testing/storeSession';
import { App } from '../App';
import { navigationRef } from './navigationRef';

test('each start follows its own link, also when Android has kept the code running', async () => {
  await AsyncStorage.setItem('tezi_first_login_done', '1');
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeSession(data);
  const follow = async (link: string, name: string) => {
    const listen = jest.spyOn(Linking, 'addEventListener');
    jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`tezivarandel://${link}`);
    const { unmount } = render(<App />);
    await waitFor(() => expect(navigationRef.current?.getCurrentRoute()?.name).toBe(name));
    // Links also come while the app runs.
    act(() => listen.mock.lastCall![1]({ url: 'tezivarandel://events' }));
    await waitFor(() => expect(navigationRef.current?.getCurrentRoute()?.name).toBe('Events'));
    unmount();
  };
  await follow('wishlist', 'Wishlist');
  await follow('book/b-1', 'BookDetail');
});
