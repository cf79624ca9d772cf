import { InteractionManager } from 'react-native';

// react-native-web adds rows when the browser is idle, which it never is while a member scrolls: a
// list just refreshed stayed blank below its first rows. Phones no longer wait either. This can go
// when react-native-web follows them.
InteractionManager.runAfterInteractions = (task) => {
  let timer: ReturnType<typeof setTimeout>;
  const done = new Promise<void>((resolve) => {
    timer = setTimeout(() => {
      if (typeof task === 'function') task();
      else void task?.gen();
      resolve();
    });
  });
  return {
    then: (...then) => done.then(...then),
    done: (...then) => done.then(...then),
    cancel: () => clearTimeout(timer),
  };
};

/**
 * In the browser each step costs more than the rows that it adds, and a fast scroll stops where the
 * rows end: larger steps, sooner.
 */
export const listPace = { maxToRenderPerBatch: 10, updateCellsBatchingPeriod: 16 };
