import { File, Paths } from 'expo-file-system';
import { ImageManipulator } from 'expo-image-manipulator';
import {
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';

import { isTooLarge, photoForm, pickPicture, pickPictures, shrunk, takePicture } from './pictures';

jest.unmock('./filePart');
jest.mock('expo-image-picker', () => ({
  getPendingResultAsync: jest.fn(async () => null),
  launchCameraAsync: jest.fn(async () => ({ assets: [{ uri: 'new.jpg' }] })),
  launchImageLibraryAsync: jest.fn(),
}));

afterEach(() => jest.restoreAllMocks());

test.each([
  ['the same field', 'cover', 'left.jpg'],
  ['another field', 'avatar', 'new.jpg'],
])('the photo that was taken when Android ended the app is for %s', async (_, field, uri) => {
  jest.replaceProperty(Platform, 'OS', 'android');
  expect(await takePicture({ quality: 1, field: 'cover' })).toMatchObject({ uri: 'new.jpg' });
  jest.mocked(getPendingResultAsync).mockResolvedValueOnce({
    canceled: false,
    assets: [{ uri: 'left.jpg', width: 4, height: 3 }],
  });
  expect(await takePicture({ quality: 1, field })).toMatchObject({ uri });
  expect(launchCameraAsync).toHaveBeenCalled();
});

test('a member chooses one picture with its proportions, or several up to a number', async () => {
  const gallery = jest.mocked(launchImageLibraryAsync);
  const assets = ['a', 'b', 'c'].map((uri) => ({ uri, width: 4, height: 3 }));
  gallery.mockResolvedValue({ canceled: false, assets });
  expect(await pickPicture({ crop: [2, 3], quality: 0.8 })).toMatchObject({ uri: 'a', width: 4 });
  const cropped = { allowsEditing: true, aspect: [2, 3], quality: 0.8 };
  expect(gallery).toHaveBeenLastCalledWith({ mediaTypes: ['images'], ...cropped });
  expect(await pickPictures(2, 0.8)).toEqual([{ uri: 'a' }, { uri: 'b' }]);
  const several = { allowsMultipleSelection: true, selectionLimit: 2 };
  expect(gallery.mock.lastCall![0]).toMatchObject(several);

  gallery.mockResolvedValue({ canceled: true, assets: null });
  expect(await pickPicture({ quality: 1 })).toBeNull();
  expect(await pickPictures(2, 1)).toEqual([]);
});

test('a photo is sent in the size that its place needs, without what the camera wrote into it', async () => {
  const [photo, small] = ['photo.jpg', 'small.jpg'].map((name) => new File(Paths.cache, name));
  photo!.write('Isoraka');
  small!.write('small');
  const resize = jest.fn();
  const image = { saveAsync: async () => ({ uri: small!.uri }), release: () => undefined };
  const edits = { resize: resize.mockReturnThis(), renderAsync: async () => image, ...image };
  ImageManipulator.manipulate = jest.fn().mockReturnValue(edits);
  const append = jest.spyOn(FormData.prototype, 'append').mockReturnValue();
  await photoForm('avatar', 'avatar.jpg', { uri: photo!.uri }, 'avatar');
  expect(resize).toHaveBeenCalledWith({ width: 400 });
  const [part, file] = append.mock.lastCall as unknown as [string, Blob & { name: string }];
  expect([part, file.name, file.type]).toEqual(['avatar', 'avatar.jpg', 'image/jpeg']);
  expect(Buffer.from(await file.bytes()).toString()).toBe('small');
  // Whether it is too large is asked of the smaller file.
  const picture = await shrunk({ uri: photo!.uri }, 'avatar');
  expect(picture).toMatchObject({ bytes: 'small'.length });
  // Making it smaller once more would only blur it.
  expect(await shrunk(picture, 'avatar')).toBe(picture);
  expect(ImageManipulator.manipulate).toHaveBeenCalledTimes(2);
  expect([undefined, 1_048_576, 1_048_577].map((bytes) => isTooLarge({ uri: '', bytes }))).toEqual([
    false,
    false,
    true,
  ]);

  jest.spyOn(console, 'warn').mockReturnValue();
  jest.mocked(ImageManipulator.manipulate).mockImplementation(() => {
    throw new Error('no memory');
  });
  const large = { uri: photo!.uri, bytes: 2_000_000 };
  expect(await shrunk(large, 'avatar')).toBe(large);
});
