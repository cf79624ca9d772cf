import { fireEvent, render, screen } from '@testing-library/react-native';
import { launchImageLibraryAsync } from 'expo-image-picker';

import { auth } from '../../api/auth';
import { App } from '../../app/App';
import { interrupt, loseAnswer } from '../../testing/interrupt';
import { storeSession } from '../../testing/storeSession';

const mockPermission = { granted: false };
jest.mock('expo-image-picker', () => ({
  requestMediaLibraryPermissionsAsync: async () => mockPermission,
  launchImageLibraryAsync: jest.fn(),
}));
// Jest has no phone to compress pictures. Its forms are those of Node.js, which take a `File`.
jest.mock('../../platform/device/compressImage', () => ({
  compressImage: async (uri: string) => uri,
}));
jest.mock('../../platform/device/filePart', () => ({
  filePart: async (_: object, name: string) =>
    new File([new Uint8Array([0xff, 0xd8, 0xff])], name, { type: 'image/jpeg' }),
}));

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const willPick = (fileSize: number) =>
  jest.mocked(launchImageLibraryAsync).mockResolvedValueOnce({
    canceled: false,
    assets: [{ uri: 'blob:1', width: 1, height: 1, fileSize }],
  });

afterEach(() => jest.restoreAllMocks());

test('who was rejected corrects both pictures', async () => {
  const { data } = await auth.login('034 00 000 10', 'demo-1234');
  await storeSession(data);
  render(<App />);
  const asked = interrupt();
  await press('Modifier mon certificat');
  await screen.findByText('Permission galerie refusee.');
  mockPermission.granted = true;
  willPick(1048577);
  await press('Modifier mon certificat');
  await screen.findByText('Le fichier depasse 1 Mo.');
  expect(asked.join()).not.toContain('/register-');

  willPick(1048576);
  await press('Modifier mon certificat');
  await screen.findByText('Certificat mis a jour.');
  willPick(1000);
  await press('Modifier ma photo');
  await screen.findByText('Photo de profil mise a jour.');
  expect(asked.filter((request) => request.includes('/register-'))).toEqual([
    'POST /api/auth/register-residence-doc',
    'POST /api/auth/register-avatar',
  ]);
  expect((await auth.me()).data).toMatchObject({
    avatar_url: expect.stringMatching(/^\/uploads\//),
    residence_doc_url: expect.stringMatching(/./),
  });
});

test('a registration sent again waits for approval, also when the answer gets lost', async () => {
  const { data } = await auth.login('034 00 000 10', 'demo-1234');
  await storeSession(data);
  render(<App />);
  interrupt((request, answer) => (request.endsWith('/resubmit') ? loseAnswer(answer) : undefined));
  await screen.findByRole('button', { name: 'Modifier mon certificat' });
  fireEvent.press(screen.getByRole('button', { name: /^Soumettre/ }));
  await screen.findByText('Inscription resoumise.');
  await screen.findByText('En attente de validation');
});
