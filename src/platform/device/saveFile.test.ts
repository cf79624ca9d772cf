import { Directory, File, Paths } from 'expo-file-system';
import { Platform, Share } from 'react-native';

import { saveFile } from './saveFile';

const file = (text: string) =>
  saveFile({ name: 'donnees.json', type: 'application/json', title: 'Mes données', text });

afterEach(() => jest.restoreAllMocks());

test('what is too long for Android to share goes into a folder, or nowhere when none is chosen', async () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  const pick = jest
    .spyOn(Directory, 'pickDirectoryAsync')
    .mockResolvedValue(new Directory(Paths.document));
  const text = 'x'.repeat(600_000);
  expect(await file(text)).toBe('Fichier enregistré : donnees.json');
  expect(new File(Paths.document, 'donnees.json').textSync()).toBe(text);
  pick.mockRejectedValue(Object.assign(new Error(), { code: 'ERR_PICKER_CANCELLED' }));
  expect(await file(text)).toBeNull();
  expect(share).not.toHaveBeenCalled();
  expect(await file('{}')).toBeNull();
  expect(share).toHaveBeenCalledWith({ title: 'Mes données', message: '{}' });
});
