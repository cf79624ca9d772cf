import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Modal, Platform, StyleSheet, Text, View } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';

import { Button } from './buttons/Button';
import { ZoomablePicture } from './chat/ZoomablePicture';
import { ToastProvider } from './feedback/ToastProvider';
import { SwipeRow } from './lists/SwipeRow';
import { useCoverPicker } from './pictures/useCoverPicker';

jest.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: async () => ({ granted: false }),
  requestMediaLibraryPermissionsAsync: async () => ({ granted: true }),
  launchImageLibraryAsync: async () => ({ assets: [{ uri: 'a.jpg', width: 2400, height: 1200 }] }),
}));

const mockEdit = jest.fn();
jest.mock('expo-image-manipulator', () => {
  const edits: Record<string, unknown> = {
    saveAsync: async () => ({ uri: 'edited.jpg', width: 400, height: 800 }),
    release: () => undefined,
  };
  edits.renderAsync = async () => edits;
  for (const name of ['rotate', 'crop', 'resize']) {
    edits[name] = (value: unknown) => {
      mockEdit(name, value);
      return edits;
    };
  }
  return { SaveFormat: {}, ImageManipulator: { manipulate: () => edits } };
});

type Finger = [x: number, y: number];

/** Puts one or two fingers down, moves them from step to step, and lifts them. */
function drag(view: ReactTestInstance, ...steps: Finger[][]) {
  let time = 0;
  let before = steps[0]!;
  const event = (fingers: Finger[]) => {
    time += 200;
    const touches = fingers.map(([x, y]) => ({ pageX: x, pageY: y, locationX: x, locationY: y }));
    const touchBank = fingers.map(([currentPageX, currentPageY], index) => {
      const [previousPageX, previousPageY] = before[index]!;
      const places = { currentPageX, currentPageY, previousPageX, previousPageY };
      return { touchActive: true, currentTimeStamp: time, ...places };
    });
    before = fingers;
    return {
      nativeEvent: { touches, ...touches[0] },
      touchHistory: {
        touchBank,
        numberActiveTouches: fingers.length,
        indexOfSingleActiveTouch: 0,
        mostRecentTimeStamp: time,
      },
    };
  };
  const tell = (name: string, fingers: Finger[]) =>
    act(() => {
      view.props[name](event(fingers));
    });
  tell('onResponderGrant', steps[0]!);
  for (const step of steps.slice(1)) tell('onResponderMove', step);
  tell('onResponderRelease', steps.at(-1)!);
}

const layOut = (view: ReactTestInstance, width: number, height = width) =>
  fireEvent(view, 'layout', { nativeEvent: { layout: { width, height } } });
/** How a view, or the nearest one around it, is moved and enlarged. */
function movesOf(view: ReactTestInstance): object {
  const { transform } = StyleSheet.flatten(view.props.style) ?? {};
  const isDrawn = typeof view.type === 'string' && !!transform;
  return isDrawn ? Object.assign({}, ...transform) : movesOf(view.parent!);
}
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }));

beforeEach(() => jest.clearAllMocks());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('two fingers enlarge a picture up to four times; one moves it, to its edge', () => {
  render(<ZoomablePicture address="a.jpg" label="Photo" />);
  const picture = screen.getByLabelText('Photo');
  layOut(picture, 400);
  const pinch = (from: number, to: number) =>
    drag(
      picture,
      ...[from, from, to].map((x): Finger[] => [
        [200 - x, 200],
        [200 + x, 200],
      ]),
    );
  // The first step only shows that a finger moves.
  const slide = (x: number, y: number) => drag(picture, [[0, 0]], [[20, 10]], [[20 + x, 10 + y]]);
  pinch(50, 100);
  slide(40, -10);
  expect(movesOf(picture)).toEqual({ scale: 2, translateX: 40, translateY: -10 });
  slide(900, 0);
  expect(movesOf(picture)).toMatchObject({ translateX: 200 });
  pinch(10, 100);
  expect(movesOf(picture)).toMatchObject({ scale: 4 });
  pinch(100, 10);
  expect(movesOf(picture)).toMatchObject({ scale: 1, translateX: 0 });
});

test('a swipe to the left uncovers what a row offers; one back, or its use, covers it', () => {
  jest.useFakeTimers();
  // In browsers the animation runs in JavaScript, where a test can follow it.
  jest.replaceProperty(Platform, 'OS', 'web');
  render(
    <SwipeRow action={(close) => <Text onPress={close}>Supprimer</Text>}>
      <Text>Message</Text>
    </SwipeRow>,
  );
  const [row] = screen.UNSAFE_getAllByType(View);
  const swipe = (to: number) => drag(row!, [[200, 0]], [[to, 0]]);
  const settle = () => act(() => jest.advanceTimersByTime(300));
  const uncover = () => {
    swipe(100);
    layOut(screen.getByText('Supprimer'), 80);
    settle();
    expect(movesOf(screen.getByText('Message'))).toEqual({ translateX: -80 });
  };
  uncover();
  swipe(300);
  settle();
  expect(screen.queryByText('Supprimer')).toBeNull();
  uncover();
  fireEvent.press(screen.getByText('Supprimer'));
  settle();
  expect(screen.queryByText('Supprimer')).toBeNull();
});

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
    screen.getByRole('button', { name: 'Utiliser — chargement', disabled: true });
    await waitFor(() => expect(picked).toHaveBeenCalled());
    await waitFor(() => {
      screen.UNSAFE_queryAllByType(Modal).forEach((layer) => fireEvent(layer, 'dismiss'));
      expect(screen.UNSAFE_queryByType(Modal)).toBeNull();
    });
    return [picked.mock.calls.splice(0), mockEdit.mock.calls.splice(0)];
  };

  const area = await pick();
  await press("Pivoter l'image de 90 degrés");
  await screen.findByRole('button', { name: 'Utiliser', disabled: false });
  expect(mockEdit.mock.calls.splice(0)).toEqual([['rotate', 90]]);
  // By the lower right corner.
  drag(area, [[304, 349]], [[286, 322]]);
  const edited = { uri: 'edited.jpg', width: 400, height: 800 };
  const box = { originX: 20, originY: 130, width: 324, height: 486 };
  expect(await cut()).toEqual([[[edited]], [['crop', box]]]);

  await pick();
  const [, edits] = await cut();
  expect(edits).toEqual([
    ['crop', { originX: 840, originY: 60, width: 720, height: 1080 }],
    ['resize', { width: 600 }],
  ]);
  await pick();
  mockEdit.mockImplementationOnce(() => {
    throw new Error('no memory');
  });
  expect((await cut())[0]).toEqual([[{ uri: 'a.jpg', width: 2400, height: 1200 }]]);

  await pick();
  await press('Annuler et fermer');
  await press('Photo');
  await screen.findByText('Accès caméra refusé');
  expect(picked).not.toHaveBeenCalled();
});
