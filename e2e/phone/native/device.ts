// What the phone tells the app: events of the system and of the network.

interface Emitter {
  emit: (event: string, details?: object) => void;
}

const callable = new Map<string, () => Emitter>();

/** React Native registers here what native code may call. */
export function registerCallable(name: string, make: () => Emitter): void {
  let made: Emitter | undefined;
  callable.set(name, () => (made ??= make()));
}

export const tellApp = (event: string, details?: object) =>
  callable.get('RCTDeviceEventEmitter')?.().emit(event, details);

const metricsAt = (fontScale: number) => {
  const size = { ...host.screen, scale: 2, fontScale };
  return { window: size, screen: size };
};

export const dimensions = metricsAt(host.fontScale);

export const setTextSize = (fontScale: number) =>
  tellApp('didUpdateDimensions', metricsAt(fontScale));

const online = {
  type: 'wifi',
  isConnected: true,
  isInternetReachable: true,
  details: {},
};
const offline = {
  type: 'none',
  isConnected: false,
  isInternetReachable: false,
  details: null,
};

export const network = { state: online as typeof online | typeof offline };

export function setOnline(isOnline: boolean): void {
  network.state = isOnline ? online : offline;
  tellApp('netInfo.networkStatusDidChange', network.state);
}
