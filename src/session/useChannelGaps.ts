import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';

import { MORE_THAN_A_GLANCE_MS, useForeground } from '../hooks/useForeground';
import { useIsInFront } from '../hooks/useIsInFront';
import { useNetworkReturn, useOnlineStatus } from '../hooks/useOnlineStatus';
import { useSocket } from './SocketProvider';

interface Options {
  every?: number;
  /** Something is missing although the channel is open. */
  isBehind?: boolean;
}

/**
 * Asks the service when the member returns to the app, from time to time while the real-time channel is down or
 * the page is behind, and once when the channel opens or the network is back. Pauses offline, and while the page is
 * not in front.
 */
export function useChannelGaps(
  ask: () => void,
  { every = 8000, isBehind = false }: Options = {},
): void {
  const { isConnected } = useSocket();
  const isOnline = useOnlineStatus();
  const isInFront = useIsInFront();
  const wasDown = useRef(false);
  const hasWaited = useRef(false);
  // Asking marks messages as read. While the app is in the background nobody sees them: it asks on return.
  const askInFront = () => {
    if (AppState.currentState === 'background') hasWaited.current = true;
    else if (isInFront) ask();
  };
  const onGap = useEffectEvent(askInFront);

  useForeground((away) => {
    if (isInFront && (hasWaited.current || away >= MORE_THAN_A_GLANCE_MS)) ask();
    hasWaited.current = false;
  });
  useEffect(() => {
    if (isConnected && wasDown.current) onGap();
    wasDown.current = !isConnected;
  }, [isConnected]);

  // The channel does not notice a short gap in the network.
  useNetworkReturn(askInFront);

  useEffect(() => {
    if ((isConnected && !isBehind) || !isOnline || !isInFront) return;
    const timer = setInterval(() => onGap(), every);
    return () => clearInterval(timer);
  }, [isConnected, isBehind, isOnline, isInFront, every]);
}
