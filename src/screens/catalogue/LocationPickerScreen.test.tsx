import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { WebView } from 'react-native-webview';

import { auth } from '../../api/auth';
import { App } from '../../app/App';
import { navigationRef } from '../../app/navigation/navigationRef';
import { storeSession } from '../../testing/storeSession';

const onPick = jest.fn();

beforeEach(async () => {
  onPick.mockClear();
  // React Navigation warns of functions in route parameters: `onPick` is one.
  jest.spyOn(console, 'warn').mockImplementation();
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeSession(data);
  render(<App />);
  await screen.findByRole('tab', { name: 'Catalogue' });
});

const go = (name: string, params?: object) =>
  act(() => navigationRef.dispatch(CommonActions.navigate(name, params)));
const confirm = () => screen.getByRole('button', { name: 'Confirmer cette position' });

test('nothing is confirmed before the map tells a point', async () => {
  go('LocationPicker', { initialLat: -18.9, initialLng: undefined, onPick });
  const page = await waitFor(() => screen.UNSAFE_getByType(WebView));
  expect(confirm()).toBeDisabled();
  for (const data of [
    '{"a":"ready"}',
    'not JSON',
    '{"a":"picked","lat":-18.879123,"lng":47.507456}',
  ]) {
    fireEvent(page, 'message', { nativeEvent: { data } });
  }
  screen.getByText('-18.87912, 47.50746');
  expect(confirm()).toBeEnabled();

  fireEvent.press(screen.getByRole('button', { name: 'Annuler' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Home'));
  expect(onPick).not.toHaveBeenCalled();
});

test.each([
  [{ onPick, returnScreen: 'About' }, 'Home', undefined],
  [
    { returnScreen: 'About', returnParams: { a: 1 } },
    'About',
    { a: 1, pickedLat: -18.9, pickedLng: 47.5 },
  ],
  [{}, 'Home', undefined],
])('%j leads to %s', async (params, route, result) => {
  go('LocationPicker', { initialLat: -18.9, initialLng: 47.5, ...params });
  const page = await waitFor(() => screen.UNSAFE_getByType(WebView));
  expect(page.props.source.html).toContain('{"lat":-18.9,"lng":47.5}');
  fireEvent.press(await screen.findByRole('button', { name: 'Confirmer cette position' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(route));
  expect(navigationRef.getCurrentRoute()?.params).toEqual(result);
  expect(onPick.mock.calls).toEqual('onPick' in params ? [[-18.9, 47.5]] : []);
});
