import { InteractionManager } from 'react-native';

const LONGEST_WAIT = 100;

function whenIdle(run: () => void): () => void {
  // Older versions of Safari have no requestIdleCallback.
  if (!('requestIdleCallback' in window)) {
    const timer = setTimeout(run);
    return () => clearTimeout(timer);
  }
  const handle = requestIdleCallback(run, { timeout: LONGEST_WAIT });
  return () => cancelIdleCallback(handle);
}

/** In browsers each batch costs more than its rows, and a fast scroll runs out of rows: larger batches, sooner. */
export const listPace = { maxToRenderPerBatch: 10, updateCellsBatchingPeriod: 16 };

/**
 * react-native-web adds rows when the browser is idle, and while a member scrolls it never is: a list
 * just refreshed stayed blank below its first rows. With this it waits a tenth of a second at most.
 * It can go when react-native-web no longer waits, as phones no longer do.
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
