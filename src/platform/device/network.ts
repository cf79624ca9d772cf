import NetInfo from '@react-native-community/netinfo';

// Without a word from the system, this library would ask a foreign host.
NetInfo.configure({ reachabilityShouldRun: () => false });

/**
 * Reports whether the phone has a connection, and each change. Whether it reaches the wide internet does not matter:
 * behind a filter it may reach the service alone.
 */
export const watchNetwork = (onReading: (isOnline: boolean) => void): (() => void) =>
  NetInfo.addEventListener(({ isConnected }) => onReading(isConnected !== false));
