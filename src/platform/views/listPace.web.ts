import { InteractionManager } from 'react-native';

const LONGEST_WAIT = 100;

function whenIdle(run: () => void): () => void {
  // Safari has learnt it late.
  if (!('requestIdleCallback' in window)) {
    const timer = setTimeout(run);
    return () => clearTimeout(timer);
  }
  const handle = requestIdleCallback(run, { timeout: LONGEST_WAIT });
  return () => cancelIdleCallback(handle);
}

// react-native-web adds rows when the browser is idle, however long that takes. While a member
// scrolls it never is: a list just refreshed stayed blank below its first rows. This can go when
// react-native-web no longer waits, as phones no longer do.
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

/**
 * In the browser each step costs more than the rows that it adds, and a fast scroll stops where the
 * rows end: larger steps, sooner.
 */
export const listPace = { maxToRenderPerBatch: 10, updateCellsBatchingPeriod: 16 };
