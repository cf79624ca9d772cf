import { act, renderHook, screen, waitFor } from '@testing-library/react-native';
import {
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
  type ImagePickerAsset,
} from 'expo-image-picker';

import { NetworkError } from '../api/client/errors';
import { TeziAlertProvider } from '../components/feedback/TeziAlertProvider';
import { useSendPicture } from './useSendPicture';

const upload = jest.fn();
const send = jest.fn();
const reload = jest.fn();

async function pick(picture?: Partial<ImagePickerAsset>) {
  const assets = picture ? [{ uri: 'blob:1', width: 1, height: 1, ...picture }] : null;
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: !picture, assets } as never);
  const options = { upload, send, reload, advice: 'Choisissez-en une autre.' };
  const { result } = renderHook(() => useSendPicture(options), { wrapper: TeziAlertProvider });
  await act(() => result.current.pick());
  expect(result.current.isSending).toBe(false);
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('picture'));
  upload.mockResolvedValue({ success: true, data: { url: '/uploads/1.jpg' } });
  send.mockResolvedValue({ success: true });
});
afterAll(() => jest.restoreAllMocks());

test('a picture is uploaded, then sent by its address', async () => {
  await pick({ fileSize: 5242880 });
  expect((upload.mock.lastCall[0] as FormData).get('file')).toMatchObject({ name: 'photo.jpg' });
  expect(send.mock.calls).toEqual([['/uploads/1.jpg']]);
  expect(reload).toHaveBeenCalledTimes(1);
});

test('who picks none sends none', async () => {
  await pick();
  expect(upload).not.toHaveBeenCalled();
});

test.each<
  [
    what: string,
    picture: Partial<ImagePickerAsset>,
    prepare: () => unknown,
    text: string,
    calls: number[],
  ]
>([
  [
    'is too large',
    { fileSize: 6291456 },
    () => undefined,
    'Cette image pèse 6.0 Mo. La taille maximale est de 5 Mo. Choisissez-en une autre.',
    [0, 0, 0],
  ],
  [
    'may not be read',
    {},
    () => jest.mocked(requestMediaLibraryPermissionsAsync).mockResolvedValueOnce({} as never),
    "Autorisez l'accès à la galerie dans les réglages.",
    [0, 0, 0],
  ],
  [
    'is refused',
    {},
    () => upload.mockResolvedValue({ success: false, message: 'Format inconnu.' }),
    'Format inconnu.',
    [1, 0, 0],
  ],
  [
    'is refused by the conversation',
    {},
    () => send.mockResolvedValue({ success: false }),
    "Impossible d'envoyer la photo.",
    [1, 1, 0],
  ],
  [
    'gets no answer, and may be there',
    {},
    () => send.mockRejectedValue(new NetworkError()),
    "Erreur réseau lors de l'envoi.",
    [1, 1, 1],
  ],
])('a picture that %s', async (_what, picture, prepare, text, calls) => {
  prepare();
  await pick(picture);
  await waitFor(() => screen.getByText(text));
  expect([upload, send, reload].map((each) => each.mock.calls.length)).toEqual(calls);
});
