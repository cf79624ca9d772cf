import { ImageManipulator } from 'expo-image-manipulator';

import { compressImage } from './compressImage';

const resize = jest.fn();
const saveAsync = jest.fn();

beforeEach(() => {
  saveAsync.mockResolvedValue({ uri: 'file:///small.jpg' });
  const image = { saveAsync, release: () => {} };
  const context = {
    resize: resize.mockReturnThis(),
    renderAsync: async () => image,
    release: () => {},
  };
  ImageManipulator.manipulate = jest.fn().mockReturnValue(context);
});

test.each([
  ['avatar', 400, 0.8],
  ['event', 1200, 0.85],
  ['book', 600, 0.82],
  [undefined, 600, 0.82],
])('preset %s: %d pixels wide at quality %d', async (preset, width, compress) => {
  expect(await compressImage('file:///photo.jpg', preset)).toBe('file:///small.jpg');
  expect(resize).toHaveBeenLastCalledWith({ width });
  expect(saveAsync).toHaveBeenLastCalledWith({ format: 'jpeg', compress });
});

test('a picture that cannot be read is given back as it was, with one warning', async () => {
  const warned = jest.spyOn(console, 'warn').mockReturnValue();
  saveAsync.mockRejectedValueOnce(new Error('illisible'));
  expect(await compressImage('file:///photo.jpg')).toBe('file:///photo.jpg');
  expect(warned.mock.calls).toEqual([
    ['[imageCompress] Échec compression, URI originale utilisée :', 'illisible'],
  ]);
});
