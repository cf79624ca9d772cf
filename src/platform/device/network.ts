import NetInfo from '@react-native-community/netinfo';

/** Tells the phone's network state, at once and at each change; null where the phone gives none. */
export function watchNetwork(onReading: (isOnline: boolean) => void): (() => void) | null {
  try {
    return NetInfo.addEventListener(({ isConnected, isInternetReachable }) =>
      onReading(isConnected === true && isInternetReachable !== false),
    );
  } catch {
    return null;
  }
}
