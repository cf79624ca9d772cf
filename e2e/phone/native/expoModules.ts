// How Expo's modules behave on this phone. What is missing here answers null.
import type { Answer } from './host';
import { platform } from './platform';
import type { SystemWindow } from './windows';

/**
 * The parameters are "never" so that functions with any parameter types fit in. "callable" passes
 * the object and the arguments on.
 */
export type Behaviours = {
  [call: string]: (this: never, ...args: never[]) => unknown;
};

interface Behaviour {
  constants?: object;
  calls?: Behaviours;
  /** "begin" gets the arguments of the constructor. */
  classes?: { [name: string]: Behaviours };
}

/**
 * The host's own object, not a copy: what the app writes here is still there after it ends.
 */
const { secure } = host.storage;
const granted = {
  granted: true,
  status: 'granted',
  canAskAgain: true,
  expires: 'never',
};
const allow = () => granted;

/** The member looks, and takes no picture. */
const openPictures = (name: SystemWindow) => () =>
  new Promise((resolve) =>
    platform.windows.openSystem(name, () => resolve({ canceled: true, assets: null })),
  );

/** What the system reports when a push is tapped. */
export const tapOn = (fields: object) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: {
    date: Date.now(),
    request: {
      identifier: JSON.stringify(fields),
      ...platform.requestOf(fields),
    },
  },
});

/**
 * Filled by the request's "start". Until then there is no answer, and the getters below fall back
 * to -1, an empty text or an empty list.
 */
interface Response {
  answer?: Answer;
}

interface Request {
  response: Response;
  cancelled: (error: Error) => void;
}

/**
 * The app makes a response, hands it to the constructor of a request and calls "start"; then it
 * reads the result from the response, not from the promise.
 */
const request = {
  begin(this: Request, response: Response) {
    this.response = response;
  },
  start(this: Request, url: string, init: RequestInit, body?: Uint8Array) {
    return new Promise<void>((resolve, reject) => {
      // Kept so that "cancel" can end the promise from outside. The host's fetch itself goes on: a
      // late answer is still stored, but the promise stays rejected.
      this.cancelled = reject;
      host.fetch(url, init, body).then(
        (answer) => {
          // Stored before the promise resolves, as the app may read the status as soon as it goes
          // on.
          this.response.answer = answer;
          resolve();
        },
        (error) => reject(new Error(String(error))),
      );
    });
  },
  cancel(this: Request) {
    // Does nothing before "start", nor once the promise has settled.
    this.cancelled?.(new Error('cancelled'));
  },
};

const response = {
  status(this: Response) {
    return this.answer?.status ?? -1;
  },
  url(this: Response) {
    return this.answer?.url ?? '';
  },
  _rawHeaders(this: Response) {
    return this.answer?.headers ?? [];
  },
  redirected: () => false,
  bodyUsed: () => false,
  statusText: () => '',
  text(this: Response) {
    return this.answer?.text;
  },
};

/**
 * The keys must be the names in the host's definitions, by which "makeModule" looks them up.
 */
export const behaviours: { [module: string]: Behaviour } = {
  ExponentConstants: {
    constants: {
      manifest: host.manifest,
      executionEnvironment: 'bare',
      ...platform.constants,
    },
  },
  ExpoUpdates: { constants: { isEnabled: false } },
  ExpoFetchModule: {
    classes: { NativeRequest: request, NativeResponse: response },
  },
  ExpoSecureStore: {
    calls: {
      getValueWithKeyAsync: (key: string) => secure[key] ?? null,
      // The value comes before the key here. "void" drops the result of the assignment, so the app
      // gets null and not the secret it has just stored.
      setValueWithKeyAsync: (value: string, key: string) => void (secure[key] = value),
      deleteValueWithKeyAsync: (key: string) => void delete secure[key],
    },
  },
  ExpoFontLoader: {
    calls: { getLoadedFonts: () => [], loadAsync: () => null },
  },
  ExpoAsset: { calls: { downloadAsync: (uri: string) => uri } },
  ExpoNotificationPermissionsModule: {
    calls: { getPermissionsAsync: allow, requestPermissionsAsync: allow },
  },
  ExpoPushTokenManager: {
    calls: { getDevicePushTokenAsync: () => platform.pushToken },
  },
  ExpoNotificationsEmitter: {
    calls: {
      // The push is not used up: each call reports the same tap again, with the same identifier
      // but a new date.
      getLastNotificationResponse: () => (host.push ? tapOn(host.push) : null),
    },
  },
  ExpoCamera: {
    calls: {
      getCameraPermissionsAsync: allow,
      requestCameraPermissionsAsync: allow,
    },
  },
  ExponentImagePicker: {
    calls: {
      getMediaLibraryPermissionsAsync: allow,
      requestMediaLibraryPermissionsAsync: allow,
      getCameraPermissionsAsync: allow,
      requestCameraPermissionsAsync: allow,
      launchCameraAsync: openPictures('camera'),
      launchImageLibraryAsync: openPictures('gallery'),
    },
  },
  ExpoLocation: {
    calls: {
      getForegroundPermissionsAsync: allow,
      requestForegroundPermissionsAsync: allow,
      hasServicesEnabledAsync: () => true,
      getLastKnownPositionAsync: () => null,
      getCurrentPositionAsync: () => ({
        coords: { latitude: -18.9, longitude: 47.52, accuracy: 10 },
        timestamp: Date.now(),
      }),
    },
  },
};
