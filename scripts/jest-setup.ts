import AsyncStorage from '@react-native-async-storage/async-storage';
import { configure } from '@testing-library/react-native';

import type { createApp } from '../service/app';

// The first test of a screen compiles its sources, which is slow on a busy machine.
configure({ asyncUtilTimeout: 60_000 });

// `waitFor` tries again and again, and Jest would print all that hangs on an element each time: that takes seconds.
expect.extend({
  toBeNull(received: unknown) {
    const message = () =>
      `Expected: ${this.isNot ? 'not ' : ''}null\nReceived: ${this.utils.stringify(received, 2)}`;
    return { pass: received === null, message };
  },
});

// `waitFor` looks every 50 ms. On a busy machine it looks less often, and misses a moment that passes: this number of
// milliseconds shows which tests wait for one.
if (process.env.RARE_LOOKS) {
  const { setInterval: start } = globalThis;
  globalThis.setInterval = ((look: () => void, pause: number) =>
    start(look, pause === 50 ? Number(process.env.RARE_LOOKS) : pause)) as typeof setInterval;
}

// Long lists and endless animations draw outside `act`, which React would complain about each time.
const complain = console.error;
console.error = (...words: unknown[]) => {
  if (!String(words[0]).includes('not wrapped in act')) complain(...words);
};

jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@react-native-community/netinfo', () =>
  jest.requireActual('@react-native-community/netinfo/jest/netinfo-mock'),
);
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
// Tests must not run as Expo Go, which has no push notifications.
jest.mock('expo/src/environment/ExpoGo', () => ({ isRunningInExpoGo: () => false }));
// Members allow the camera and the gallery. A test says which picture they choose.
jest.mock('expo-image-picker', () => ({
  requestCameraPermissionsAsync: jest.fn(async () => ({ granted: true })),
  requestMediaLibraryPermissionsAsync: jest.fn(async () => ({ granted: true })),
  launchCameraAsync: jest.fn(),
  launchImageLibraryAsync: jest.fn(),
}));
jest.mock('expo-image-manipulator', () => {
  const picture = {
    resize: () => picture,
    renderAsync: async () => picture,
    saveAsync: async () => ({ uri: 'blob:small' }),
    release: () => undefined,
  };
  return { SaveFormat: { JPEG: 'jpeg' }, ImageManipulator: { manipulate: () => picture } };
});
// Forms are Node's here, and take files as a browser's do.
jest.mock('../src/platform/device/filePart', () =>
  jest.requireActual('../src/platform/device/filePart.web'),
);
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
const mockSecrets = new Map<string, string>();
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (key: string) => mockSecrets.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => void mockSecrets.set(key, value),
  deleteItemAsync: async (key: string) => void mockSecrets.delete(key),
}));
jest.mock('expo-constants', () => {
  const { extra, ...config } = jest.requireActual('../app.config').default;
  return {
    ...jest.requireActual('expo-constants'),
    __esModule: true,
    default: { expoConfig: { ...config, extra: { ...extra, apiBase: 'http://localhost' } } },
  };
});

// Each test file begins at the same moment.
const { now } = Date;
const ahead = Date.parse(process.env.TEST_CLOCK!) - now();
Date.now = () => now() + ahead;
globalThis.Date = new Proxy(Date, {
  construct: (RealDate, values) =>
    Reflect.construct(RealDate, values.length > 0 ? values : [RealDate.now()]),
});

// The local service answers in process, unless a test replaces `fetch`.
let service: ReturnType<typeof createApp> | undefined;
let isFileOver = false;
const { setTimeout: realTimeout } = globalThis;
globalThis.fetch = async (address, init) => {
  service ??= jest.requireActual<typeof import('../service/app')>('../service/app').createApp();
  const { request } = service;
  // Late and in any order, as on a busy machine: shows which tests pass by chance only.
  if (process.env.SLOW_ANSWERS && setTimeout === realTimeout) {
    await new Promise((resolve) => realTimeout(resolve, Math.random() ** 3 * 150));
  }
  const answer = await request(address, init);
  // The modules that would use it are gone by then, and the error would count for another file's test.
  return isFileOver ? new Promise(() => undefined) : answer;
};

// Do not await anything here: the clock may still be stopped by the test before.
beforeEach(() => {
  service = undefined;
  mockSecrets.clear();
  const { secureStore } = jest.requireActual<typeof import('../src/platform/device/secureStore')>(
    '../src/platform/device/secureStore',
  );
  for (const key of ['tezi_access_token', 'tezi_refresh_token']) void secureStore.remove(key);
  void AsyncStorage.clear();
  for (const name of Object.keys(globalThis)) {
    if (/^__tezi/i.test(name)) Reflect.deleteProperty(globalThis, name);
  }
});

afterAll(() => {
  isFileOver = true;
  // Kept answers have timers of half an hour, and the process would not end before them.
  jest
    .requireActual<typeof import('../src/api/client/queryClient')>('../src/api/client/queryClient')
    .queryClient.clear();
});
