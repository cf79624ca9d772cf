import { InteractionManager } from 'react-native';

const LONGEST_WAIT_MS = 100;

function whenIdle(run: () => void): () => void {
  if (!('requestIdleCallback' in window)) {
    const timer = setTimeout(run);
    return () => clearTimeout(timer);
  }
  const handle = requestIdleCallback(run, { timeout: LONGEST_WAIT_MS });
  return () => cancelIdleCallback(handle);
}

/** Larger batches than on phones: otherwise fast scrolling runs out of rows. */
export const listPace = { maxToRenderPerBatch: 10, updateCellsBatchingPeriod: 16 };

/**
 * react-native-web draws more rows only when the browser is idle, which never happens while scrolling: lists
 * stayed blank. This limits the wait to a tenth of a second. Can go when react-native-web no longer waits.
 */
export function drawListsWhileScrolling() {
  InteractionManager.runAfterInteractions = (task) => {
    let cancel = () => {};
    const done = new Promise<void>((resolve) => {
      cancel = whenIdle(() => {
        if (typeof task === 'function') task();
        else void task?.gen();
        resolve();
      });
    });
    return { then: (...then) => done.then(...then), done: (...then) => done.then(...then), cancel };
  };
}
