import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Camera, CameraView } from 'expo-camera';
import { Linking } from 'react-native';

import { auth } from '../../../api/auth';
import { App } from '../../../app/App';
import { navigationRef } from '../../../app/navigation/navigationRef';
import { storeSession } from '../../../testing/storeSession';
import { watchReturns } from '../../../testing/watchReturns';

// Only a phone has one.
jest.mock('expo-camera', () => ({
  CameraView: 'CameraView',
  Camera: { getCameraPermissionsAsync: jest.fn() },
}));

type Permission = Awaited<ReturnType<typeof Camera.getCameraPermissionsAsync>>;
const allow = (granted: boolean) =>
  jest
    .mocked(Camera.getCameraPermissionsAsync)
    .mockResolvedValue({ granted, canAskAgain: false } as Permission);

const onScanned = jest.fn();
const go = (name: string, params?: object) =>
  act(async () => navigationRef.dispatch(CommonActions.navigate(name, params)));
const routes = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

beforeEach(async () => {
  onScanned.mockClear();
  // The navigator warns of every callback that travels to a screen.
  jest.spyOn(console, 'warn').mockImplementation();
  const { data } = await auth.login('034 00 000 01', 'demo-1234');
  await storeSession(data);
  render(<App />);
  await screen.findByRole('tab', { name: 'Catalogue' });
  await go('About');
});
afterEach(() => jest.restoreAllMocks());

test('a barcode held before the camera is handed over once, and closes the scanner alone', async () => {
  allow(true);
  await go('IsbnScan', { onScanned });
  const camera = await waitFor(() => screen.UNSAFE_getByType(CameraView));
  fireEvent.press(screen.getByRole('button', { name: 'Activer le flash' }));
  expect(camera.props.enableTorch).toBe(true);
  fireEvent.press(screen.getByRole('button', { name: "Saisir l'ISBN manuellement" }));
  await screen.findByLabelText('ISBN (10 ou 13 chiffres)');
  fireEvent.press(screen.getAllByRole('button', { name: 'Annuler' }).at(-1)!);
  await waitFor(() => expect(screen.queryByLabelText('ISBN (10 ou 13 chiffres)')).toBeNull());
  const read = (data: string) => camera.props.onBarcodeScanned({ data });
  act(() => ['036000291452', ' ', 'ISBN 9782070360024', '9782999800014'].forEach(read));
  screen.getByText('ISBN scanné !');
  expect(onScanned.mock.calls).toEqual([['9782070360024']]);
  await waitFor(() => expect(routes()).toEqual(['MainTabs', 'About']));

  await go('IsbnScan');
  await waitFor(() => expect(routes()).toEqual(['MainTabs', 'About']));

  // A notification tapped meanwhile opens a page, which stays.
  await go('IsbnScan', { onScanned });
  const again = await waitFor(() => screen.UNSAFE_getByType(CameraView));
  // In one go: on a busy machine the scanner would close while the other page is still being loaded.
  act(() => {
    again.props.onBarcodeScanned({ data: '9782999800014' });
    navigationRef.dispatch(CommonActions.navigate('Privacy'));
  });
  expect(routes()).toEqual(['MainTabs', 'About', 'IsbnScan', 'Privacy']);
  await waitFor(() => expect(routes()).toEqual(['MainTabs', 'About', 'Privacy']));
});

test('without the camera an ISBN can be typed, until the settings allow it', async () => {
  allow(false);
  const comeBack = watchReturns();
  const openSettings = jest.spyOn(Linking, 'openSettings').mockResolvedValue();
  await go('IsbnScan', { onScanned });
  fireEvent.press(await screen.findByRole('button', { name: 'Ouvrir les réglages' }));
  expect(openSettings).toHaveBeenCalled();

  fireEvent.press(screen.getByRole('button', { name: 'Annuler' }));
  await waitFor(() => expect(routes()).toEqual(['MainTabs', 'About']));
  await go('IsbnScan', { onScanned });
  fireEvent.press(await screen.findByRole('button', { name: "Saisir l'ISBN manuellement" }));
  const type = (text: string) => {
    fireEvent.changeText(screen.getByLabelText('ISBN (10 ou 13 chiffres)'), text);
    fireEvent.press(screen.getByRole('button', { name: "Valider l'ISBN saisi" }));
  };
  type('978');
  await screen.findByText("L'ISBN doit comporter 10 ou 13 chiffres.");
  expect(onScanned).not.toHaveBeenCalled();

  allow(true);
  act(comeBack);
  await waitFor(() => screen.UNSAFE_getByType(CameraView));
  type('2-07-036002-x');
  await screen.findByText('Recherche en cours…');
  expect(onScanned.mock.calls).toEqual([['207036002x']]);
});
