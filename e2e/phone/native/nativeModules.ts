// The native modules of React Native and of the libraries that are not Expo's. A call that is not faked answers nothing, and is
// listed when a test fails.
import { animations } from './animations';
import { dimensions, network, tellApp } from './device';
import { platform, type NativeModule } from './platform';
import { elements } from './renderer';

type Tell = (...answer: unknown[]) => void;

const { insets, screen, storage } = host;
const constants = (values: object): NativeModule => ({
  getConstants: () => values,
});
/**
 * The host's own object, so what is stored outlives the app.
 */
const rows = storage.plain;

/**
 * Changes are made at once, but "multiGet" and "getAllKeys" read only when their timer fires: a
 * read followed directly by a write reports the new value. The first argument of each answer is
 * the error, here null.
 */
const asyncStorage = {
  // Gives a pair for each key, in the order asked; a missing key comes with null.
  multiGet: (keys: string[], tell: Tell) =>
    setTimeout(() =>
      tell(
        null,
        keys.map((key) => [key, rows[key] ?? null]),
      ),
    ),
  multiSet: (pairs: [string, string][], tell: Tell) => {
    Object.assign(rows, Object.fromEntries(pairs));
    setTimeout(() => tell(null));
  },
  multiRemove: (keys: string[], tell: Tell) => {
    for (const key of keys) delete rows[key];
    setTimeout(() => tell(null));
  },
  getAllKeys: (tell: Tell) => setTimeout(() => tell(null, Object.keys(rows))),
};

/**
 * The app picks the id of a socket. Each event carries it back, as that is how the app tells its
 * sockets apart.
 */
const sockets = {
  connect: (
    url: string,
    _protocols: unknown,
    options: { headers?: { [name: string]: string } },
    id: number,
  ) =>
    host.socket.open(id, url, options.headers, (event, details) =>
      tellApp(`websocket${event}`, { id, ...details }),
    ),
  send: (text: string, id: number) => host.socket.send(id, text),
  close: (_code: number, _reason: string, id: number) => host.socket.close(id),
};

/**
 * A module that is not in this table does not exist for the app. An empty one does: its calls are
 * filled in by "complete".
 */
const modules: { [name: string]: NativeModule } = {
  // The switches of React Native: without an answer it takes its own defaults.
  NativeReactNativeFeatureFlagsCxx: {},
  NativeDOMCxx: elements,
  NativeMicrotasksCxx: {
    queueMicrotask: (work: () => void) => void Promise.resolve().then(work),
  },
  NativeAnimatedModule: animations,
  ExceptionsManager: {
    // The fault is the message with the names of the first 12 functions on the stack, one to a
    // line.
    reportException: ({ message, stack }: { message: string; stack: { methodName: string }[] }) =>
      host.fault([message, ...stack.slice(0, 12).map(({ methodName }) => methodName)].join('\n  ')),
  },
  DeviceInfo: constants({
    Dimensions: dimensions,
    isEdgeToEdge: host.os === 'android',
  }),
  StatusBarManager: constants({ HEIGHT: insets.top }),
  I18nManager: constants({ isRTL: false, localeIdentifier: 'fr_FR' }),
  AppState: {
    ...constants({ initialAppState: 'active' }),
    getCurrentAppState: (tell: Tell) => tell({ app_state: 'active' }),
  },
  Appearance: { getColorScheme: () => 'light' },
  AccessibilityInfo: {
    isReduceMotionEnabled: (tell: Tell) => tell(false),
    isTouchExplorationEnabled: (tell: Tell) => tell(false),
  },
  DeviceEventManager: {},
  UIManager: constants({}),
  ImageLoader: {},
  Vibration: {},
  WebSocketModule: sockets,
  BlobModule: {},
  Networking: {},
  RNCAsyncStorage: asyncStorage,
  RNCNetInfo: {
    getCurrentState: async () => network.state,
    // Reports the present state shortly after a listener is added, without waiting for a change.
    addListener: () => setTimeout(() => tellApp('netInfo.networkStatusDidChange', network.state)),
  },
  RNCSafeAreaContext: constants({
    initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...screen } },
  }),
  RNCWebViewModule: {},
  RNCDatePicker: {},
  RNCTimePicker: {},
  RNCMaterialDatePicker: {},
  RNCMaterialTimePicker: {},
  ...platform.modules,
};
// Its name on iPhones.
modules.NativeAnimatedTurboModule = modules.NativeAnimatedModule!;

const complete = (name: string, own: NativeModule) =>
  new Proxy(own, {
    // A missing call is made when first read and then kept, so later reads give the same function.
    // It is noted when called, not when read. "getConstants" gives an empty object, because
    // callers read fields from its result.
    get: (_, call: string) =>
      (own[call] ??= () => {
        host.unfaked(`${name}.${call}`);
        return call === 'getConstants' ? {} : undefined;
      }),
  });

/**
 * Each name keeps its one proxy, so asking again gives the identical module.
 */
const asked = new Map<string, NativeModule>();

export function nativeModule(name: string): NativeModule | null {
  const own = modules[name];
  if (!own) return null;
  if (!asked.has(name)) asked.set(name, complete(name, own));
  return asked.get(name)!;
}
