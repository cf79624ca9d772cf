import NetInfo from '@react-native-community/netinfo';
import { Platform } from 'react-native';

// Where the system does not say whether a network leads anywhere, this library would ask a foreign host.
NetInfo.configure({ reachabilityShouldRun: () => false });

/**
 * Reports whether the phone has a connection, and each change. Android also tells of a network that leads nowhere,
 * such as one without credit. On iPhones the library says this of every network, so it does not count there.
 */
export const watchNetwork = (onReading: (isOnline: boolean) => void): (() => void) =>
  NetInfo.addEventListener(({ isConnected, isInternetReachable }) => {
    const leadsNowhere = Platform.OS === 'android' && isInternetReachable === false;
    onReading(isConnected !== false && !leadsNowhere);
  });
