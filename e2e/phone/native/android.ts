import type { Platform } from './platform';
import { androidWindows } from './windows';

export const android: Platform = {
  modules: {
    PlatformConstants: {
      getConstants: () => ({
        isTesting: false,
        reactNativeVersion: host.reactNativeVersion,
        Version: 34,
        Release: '14',
        Model: 'Phone',
        uiMode: 'normal',
      }),
    },
    SourceCode: {
      getConstants: () => ({
        scriptURL: 'file:///data/app/index.android.bundle',
      }),
    },
    IntentAndroid: {
      getInitialURL: async () => host.link ?? null,
      openURL: async () => true,
      canOpenURL: async () => true,
    },
    ShareModule: {
      share: () =>
        new Promise((resolve) =>
          androidWindows.openSystem('share sheet', () => resolve({ action: 'sharedAction' })),
        ),
    },
  },
  constants: { systemVersion: '14', platform: { android: {} } },
  pushToken: 'token-of-an-android-phone',
  requestOf: (fields) => ({
    content: { title: 'Push', data: fields },
    trigger: { type: 'push' },
  }),
  keyboardEvents: (isOpen) => [[isOpen ? 'keyboardDidShow' : 'keyboardDidHide', 0]],
  windows: androidWindows,
};
