const holders: (() => void)[] = [];
let closing: (() => void) | null = null;

// React Navigation calls `history.go` when the app itself goes back. That fires `popstate` too, so we count
// these calls to tell them from the Back button.
let ownSteps = 0;
const go = window.history.go.bind(window.history);
window.history.go = (steps) => {
  ownSteps += 1;
  go(steps);
};

// Capture runs before React Navigation's listener. The browser has already gone back by then, so we send it
// forward again.
window.addEventListener('popstate', onHistoryStep, { capture: true });

function onHistoryStep(event: PopStateEvent) {
  if (closing) {
    event.stopImmediatePropagation();
    const close = closing;
    closing = null;
    if (holders.includes(close)) close();
  } else if (ownSteps > 0) {
    ownSteps -= 1;
  } else if (holders.length > 0) {
    event.stopImmediatePropagation();
    closing = holders.at(-1)!;
    go(1);
  } else if (event.state?.isThreshold) {
    event.stopImmediatePropagation();
    go(-1);
  }
}

/**
 * On the first page, Back would leave the app and could not be stopped. A second history entry for the same
 * page prevents that.
 */
function addThreshold() {
  // Missing in some browsers, and in TypeScript's library.
  const { navigation } = window as { navigation?: { canGoBack: boolean } };
  if (!navigation || navigation.canGoBack) return;
  const { state } = window.history;
  window.history.replaceState({ ...state, isThreshold: true }, '');
  window.history.pushState(state, '');
}

/**
 * The browser's Back button calls `onBack` instead of leaving the page, until the returned function is
 * called. The latest caller wins.
 */
export function holdBrowserBack(onBack: () => void): () => void {
  addThreshold();
  holders.push(onBack);
  return () => {
    holders.splice(holders.indexOf(onBack), 1);
  };
}
