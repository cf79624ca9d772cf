import { startActivityAsync } from 'expo-intent-launcher';
import { Platform, Share } from 'react-native';

import { forgetPdfs, openPdf } from './openPdf';

const mockFiles = new Map<string, Uint8Array>();

jest.mock('expo-intent-launcher', () => ({ startActivityAsync: jest.fn() }));
jest.mock('expo-file-system', () => {
  class Entry {
    path: string;
    constructor(...parts: (string | { path: string })[]) {
      this.path = parts.map((part) => (typeof part === 'string' ? part : part.path)).join('/');
    }
    create() {}
  }
  return {
    Paths: { cache: 'cache' },
    Directory: class extends Entry {
      get exists() {
        return [...mockFiles.keys()].some((path) => path.startsWith(this.path));
      }
      delete() {
        mockFiles.clear();
      }
    },
    File: class extends Entry {
      get uri() {
        return `file://${this.path}`;
      }
      get contentUri() {
        return `content://${this.path}`;
      }
      write(bytes: Uint8Array) {
        mockFiles.set(this.path, bytes);
      }
    },
  };
});

const load = async () => new ArrayBuffer(3);

beforeEach(() => jest.replaceProperty(Platform, 'OS', 'android'));
afterEach(() => jest.restoreAllMocks());

test('a viewer may read the document, which is gone before the next one comes', async () => {
  expect(await openPdf(load, 'liste.pdf')).toBe(true);
  expect([...mockFiles.keys()]).toEqual(['cache/documents/liste.pdf']);
  expect(startActivityAsync).toHaveBeenCalledWith('android.intent.action.VIEW', {
    data: 'content://cache/documents/liste.pdf',
    type: 'application/pdf',
    flags: 1,
  });
  await expect(openPdf(() => Promise.reject(new Error('cut')), 'liste.pdf')).rejects.toThrow('cut');
  expect(mockFiles.size).toBe(0);
});

test('a phone without a viewer says so, and keeps nothing after the next start', async () => {
  jest
    .mocked(startActivityAsync)
    .mockRejectedValueOnce(
      new Error('android.content.ActivityNotFoundException: No Activity found to handle Intent'),
    );
  expect(await openPdf(load, 'liste.pdf')).toBe(false);
  expect(mockFiles.size).toBe(0);
  await openPdf(load, 'liste.pdf');
  forgetPdfs();
  expect(mockFiles.size).toBe(0);
});

test('an iPhone hands the document itself to the app that the member chooses', async () => {
  jest.replaceProperty(Platform, 'OS', 'ios');
  const share = jest.spyOn(Share, 'share').mockResolvedValue({ action: 'sharedAction' });
  expect(await openPdf(load, 'liste.pdf')).toBe(true);
  expect(share).toHaveBeenCalledWith({ url: 'file://cache/documents/liste.pdf' });
  expect([...mockFiles.keys()]).toEqual(['cache/documents/liste.pdf']);
});
