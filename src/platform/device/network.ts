import NetInfo from '@react-native-community/netinfo';

/** Reports the current state at once, then each change. Null if the phone does not tell. */
export function watchNetwork(onReading: (isOnline: boolean) => void): (() => void) | null {
  try {
    return NetInfo.addEventListener(({ isConnected, isInternetReachable }) =>
      onReading(isConnected === true && isInternetReachable !== false),
    );
  } catch {
    return null;
  }
}
