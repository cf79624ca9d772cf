/*
 * Gives the answers in which an iPhone differs from other phones. The shared code reaches them
 * through "platform": the native modules are merged last into the common table and win there,
 * while Expo's modules take the constants, the push token and the shape of a push. Nothing is kept
 * here; which windows are open is the state of "iphoneWindows".
 */
import { iphoneWindows } from './iphoneWindows';
import type { Platform } from './platform';

type Tell = (answer: unknown) => void;

const KEYBOARD_MS = 250;

export const iphone: Platform = {
  modules: {
    PlatformConstants: {
      getConstants: () => ({
        isTesting: false,
        reactNativeVersion: host.reactNativeVersion,
        osVersion: '18.5',
        systemName: 'iOS',
        interfaceIdiom: 'phone',
      }),
    },
    SourceCode: {
      getConstants: () => ({ scriptURL: 'file:///data/app/main.jsbundle' }),
    },
    SettingsManager: {
      getConstants: () => ({ settings: { AppleLocale: 'fr_FR' } }),
    },
    LinkingManager: {
      getInitialURL: async () => host.link ?? null,
      openURL: async () => true,
      canOpenURL: async () => true,
    },
    ActionSheetManager: {
      // Answers only once the sheet has closed. If the window is refused, neither callback is
      // called.
      showShareActionSheetWithOptions: (_content: object, _fail: Tell, tell: Tell) =>
        iphoneWindows.openSystem('share sheet', () => tell(true)),
    },
    AccessibilityManager: {
      getCurrentReduceMotionState: (tell: Tell) => tell(false),
      getCurrentVoiceOverState: (tell: Tell) => tell(false),
    },
    KeyboardObserver: {},
    PushNotificationManager: {},
  },
  constants: { systemVersion: '18.5', platform: { ios: { buildNumber: '1' } } },
  pushToken: 'token-of-an-iphone',
  /** A push from Apple's own service has its fields in the payload only. */
  requestOf: (fields) => ({
    content: { title: 'Push', data: null },
    trigger: { type: 'push', payload: { aps: {}, ...fields } },
  }),
  // Pairs of event and delay. On opening, keyboardWillChangeFrame and keyboardWillShow come after
  // 0 ms, keyboardDidChangeFrame and keyboardDidShow after 250.
  keyboardEvents: (isOpen) =>
    [
      'WillChangeFrame',
      isOpen ? 'WillShow' : 'WillHide',
      'DidChangeFrame',
      isOpen ? 'DidShow' : 'DidHide',
    ].map((event) => [`keyboard${event}`, event.startsWith('Will') ? 0 : KEYBOARD_MS]),
  windows: iphoneWindows,
};
