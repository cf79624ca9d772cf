import NetInfo from '@react-native-community/netinfo';
import { AppState } from 'react-native';

import { serviceAddress } from './serviceAddress';

const CHECK_AGAIN = 5000;
/** Slow is not offline. */
const LONGEST_CHECK = 10_000;

// Without a word from the system, this library would ask a foreign host.
NetInfo.configure({ reachabilityShouldRun: () => false });

async function doesServiceAnswer(): Promise<boolean> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), LONGEST_CHECK);
  try {
    const answer = await fetch(`${serviceAddress}/health`, { signal: abort.signal });
    // Networks of hotels and cafés answer with a sign-in page of their own.
    return answer.ok && !(await answer.text()).trimStart().startsWith('<');
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}

let isCutOff = false;

/** False when the phone has neither Wi-Fi nor mobile network: no request leaves it. */
export const hasConnection = () => !isCutOff;

let check = () => {};

/** For a request that got no answer: perhaps the connection is gone, and the phone has not noticed. */
export const doubtNetwork = () => check();

/**
 * Reports whether the service can be reached, and each change. Whether the phone reaches the wide internet does
 * not matter: behind a filter it may reach the service alone.
 */
export function watchNetwork(onReading: (isOnline: boolean) => void): () => void {
  let isConnected: boolean | null = false;
  let type: string | undefined;
  let latest: object | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const ask = async () => {
    clearTimeout(timer);
    const mine = {};
    latest = mine;
    const isAnswering = await doesServiceAnswer();
    if (latest !== mine) return;
    latest = null;
    onReading(isAnswering);
    if (!isAnswering) timer = setTimeout(askInFront, CHECK_AGAIN);
  };
  const askInFront = () => {
    if (AppState.currentState !== 'background') void ask();
  };
  check = () => {
    if (isConnected !== false && !latest) void ask();
  };

  const listener = AppState.addEventListener('change', (state) => {
    if (state === 'active') check();
  });
  const stop = NetInfo.addEventListener((state) => {
    const wasConnected = isConnected;
    const isOther = type !== state.type;
    ({ isConnected, type } = state);
    isCutOff = isConnected === false;
    if (isConnected === false) {
      latest = null;
      clearTimeout(timer);
      onReading(false);
      return;
    }
    // Until the service has been asked, a new connection counts as a good one.
    if (wasConnected === false) onReading(true);
    // NetInfo reports the first state several times.
    if (isOther) void ask();
    else check();
  });
  return () => {
    listener.remove();
    stop();
    clearTimeout(timer);
  };
}
