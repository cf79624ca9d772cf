import { useEffect, useState } from 'react';
import { AppState } from 'react-native';

import { flushOfflineQueue } from '../api/client/offlineQueue';
import { API_BASE, send } from '../api/client/transport';
import { watchNetwork } from '../platform/device/network';

const CHECK_EVERY = 30000;
const CHECK_TIMEOUT = 3000;

async function isServiceHealthy(): Promise<boolean> {
  if (!API_BASE) return false;
  try {
    return (await send('/health', {}, CHECK_TIMEOUT)).ok;
  } catch {
    return false;
  }
}

/** Some phones do not report their network state: ask the service instead. */
function watchHealth(onReading: (isOnline: boolean) => void): () => void {
  const check = () => void isServiceHealthy().then(onReading);
  check();
  const timer = setInterval(check, CHECK_EVERY);
  const foreground = AppState.addEventListener('change', (state) => {
    if (state === 'active') check();
  });
  return () => {
    clearInterval(timer);
    foreground.remove();
  };
}

/** Also sends what was done offline, each time the connection returns. */
export function useOnlineStatus(): boolean {
  const [isOnline, setOnline] = useState(true);

  useEffect(() => {
    let closed = false;
    let wasOnline = false;
    const onReading = (online: boolean) => {
      if (closed) return;
      setOnline(online);
      if (online && !wasOnline) flushOfflineQueue().catch(() => undefined);
      wasOnline = online;
    };
    const stop = watchNetwork(onReading) ?? watchHealth(onReading);
    return () => {
      closed = true;
      stop();
    };
  }, []);

  return isOnline;
}
