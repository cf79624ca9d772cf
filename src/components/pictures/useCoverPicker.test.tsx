/*
 * Runs the cover picker through its real hooks and cutter, with only the gallery, the camera
 * permission and the image editing replaced. The one long test goes from turning and cutting to
 * zooming, failing edits, refusals and cancelling, and ends on Android. Its steps share the two
 * recording mocks, so each cut empties them for the next.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { launchImageLibraryAsync } from 'expo-image-picker';
import { Modal, Platform } from 'react-native';

import { drag, layOut, type Finger } from '../../testing/drag';
import { Button } from '../buttons/Button';
import { ToastProvider } from '../feedback/ToastProvider';
import { useCoverPicker } from './useCoverPicker';

jest.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: async () => ({ granted: false }),
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: jest.fn(async () => ({
    assets: [{ uri: 'a.jpg', width: 2400, height: 1200 }],
  })),
}));

/**
 * Jest moves its mock factories above the imports and lets them use outer variables only if their
 * names begin with "mock".
 */
const mockEdit = jest.fn();
jest.mock('expo-image-manipulator', () => {
  const edits: Record<string, unknown> = {
    saveAsync: async () => ({ uri: 'edited.jpg', width: 400, height: 800 }),
    release: () => undefined,
  };
  // Each edit returns the same object, so calls can be chained, and whatever was edited, the saved
  // picture measures 400 × 800.
  edits.renderAsync = async () => edits;
  for (const name of ['rotate', 'crop', 'resize']) {
    edits[name] = (value: unknown) => {
      mockEdit(name, value);
      return edits;
    };
  }
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => edits } };
});

const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

test('a cover is turned and cut by its frame, and taken whole when it cannot be cut', async () => {
  const picked = jest.fn();
  function Fields() {
    const { cutter, pickCoverFromGallery, pickCoverFromCamera } = useCoverPicker(picked);
    return (
      <>
        <Button label="Galerie" onPress={pickCoverFromGallery} />
        <Button label="Photo" onPress={pickCoverFromCamera} />
        {cutter}
      </>
    );
  }
  render(<Fields />, { wrapper: ToastProvider });
  const pick = async () => {
    await press('Galerie');
    const area = await screen.findByLabelText('Zone de recadrage de la photo');
    layOut(area, 428);
    return area;
  };
  const cut = async () => {
    fireEvent.press(await screen.findByRole('button', { name: 'Utiliser', disabled: false }));
    // Looked up without waiting: the button must be busy and disabled straight after the press, or
    // a second press could get through.
    screen.getByRole('button', { name: 'Utiliser — chargement', disabled: true });
    screen.getByText('Application…');
    await waitFor(() => expect(picked).toHaveBeenCalled());
    await waitFor(() => {
      // No native layer reports here that a modal has gone, so the test does, until none is left.
      screen.UNSAFE_queryAllByType(Modal).forEach((layer) => fireEvent(layer, 'dismiss'));
      expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
    });
    // Taking the calls out also resets the wait for `picked` above, which an earlier cut would
    // otherwise satisfy at once.
    return [picked.mock.calls.splice(0), mockEdit.mock.calls.splice(0)];
  };

  const area = await pick();
  await press("Pivoter l'image de 90 degrés");
  await screen.findByRole('button', { name: 'Utiliser', disabled: false });
  expect(mockEdit.mock.calls.splice(0)).toEqual([['rotate', 90]]);
  // By the lower right corner.
  drag(area, [[304, 349]], [[286, 322]]);
  const edited = { uri: 'edited.jpg', width: 400, height: 800 };
  // The turned picture is shown at half its size from (114, 14), with a frame of 180 × 270 at
  // (124, 79). The drag leaves 162 × 243, and doubled that is 324 × 486, starting at (20, 130).
  const box = { originX: 20, originY: 130, width: 324, height: 486 };
  expect(await cut()).toEqual([[[edited]], [['crop', box]]]);

  // An iPhone's own editor would cut a square first.
  const uncut = expect.objectContaining({ allowsEditing: false });
  expect(launchImageLibraryAsync).toHaveBeenLastCalledWith(uncut);

  const two: Finger[] = [
    [164, 214],
    [264, 214],
  ];
  const apart: Finger[] = [
    [114, 214],
    [314, 214],
  ];
  // The fingers go from 100 to 200 points apart, which doubles the zoom.
  drag(await pick(), two, two, apart);
  screen.getByText('×2.0');
  await press('Réinitialiser le cadre');
  expect(screen.queryByText('×2.0')).toBeNull();
  const [, edits] = await cut();
  // After the reset six pixels fall on a point, so the frame of 120 × 180 cuts 720 × 1080. That is
  // wider than 600, so the cut is scaled down as well.
  expect(edits).toEqual([
    ['crop', { originX: 840, originY: 60, width: 720, height: 1080 }],
    ['resize', { width: 600 }],
  ]);
  await pick();
  // Only the next edit fails, which is the crop.
  mockEdit.mockImplementationOnce(() => {
    throw new Error('no memory');
  });
  expect((await cut())[0]).toEqual([[{ uri: 'a.jpg', width: 2400, height: 1200 }]]);

  jest.mocked(launchImageLibraryAsync).mockRejectedValueOnce(new Error('no gallery'));
  await press('Galerie');
  await screen.findByText('Couverture indisponible');
  await pick();
  await press('Annuler et fermer');
  await press('Photo');
  await screen.findByText('Accès caméra refusé');
  expect(picked).not.toHaveBeenCalled();

  // Android's own editor cuts a cover as it should be.
  jest.replaceProperty(Platform, 'OS', 'android');
  await press('Galerie');
  await waitFor(() => expect(picked).toHaveBeenCalledTimes(1));
  const asCover = expect.objectContaining({ allowsEditing: true, aspect: [2, 3] });
  expect(launchImageLibraryAsync).toHaveBeenLastCalledWith(asCover);
  // Also puts back the platform that was replaced above.
  jest.restoreAllMocks();
});
