import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

/** What the phone says of its own connection, whether the service answers or not. */
export const connect = (isConnected: boolean) =>
  jest.mocked(NetInfo.addEventListener).mock.lastCall![0]({ isConnected } as NetInfoState);
