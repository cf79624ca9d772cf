import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';

import { useIsInFront } from '../hooks/useIsInFront';
import { useOnlineStatus } from '../hooks/useOnlineStatus';
import { useSocket } from './SocketProvider';

/**
 * For what comes live: asks the service from time to time while the channel is down, and once more
 * when it is back, for what came in between. Nothing is asked offline, nor for a page that nobody sees.
 */
export function useChannelGaps(ask: () => void, every = 8000): void {
  const { isConnected } = useSocket();
  const isOnline = useOnlineStatus();
  const isInFront = useIsInFront();
  const wasDown = useRef(false);
  const onGap = useEffectEvent(ask);

  useEffect(() => {
    if (isConnected && wasDown.current) onGap();
    wasDown.current = !isConnected;
  }, [isConnected]);

  useEffect(() => {
    if (isConnected || !isOnline || !isInFront) return;
    const timer = setInterval(() => AppState.currentState !== 'background' && onGap(), every);
    return () => clearInterval(timer);
  }, [isConnected, isOnline, isInFront, every]);
}
