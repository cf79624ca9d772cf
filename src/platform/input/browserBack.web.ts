const holders: (() => void)[] = [];
let closing: (() => void) | null = null;

// The navigator follows the app's own ways back in the browser's history: those are no press of
// the button, though they end in the same event.
let ownSteps = 0;
const go = window.history.go.bind(window.history);
window.history.go = (steps) => {
  ownSteps += 1;
  go(steps);
};

// Before the navigator hears it. The browser has left the page by then: it is sent forward again.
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
 * Under the app's first page Back would leave the app, and nothing could stop it: the page gets a
 * second entry above its own.
 */
function addThreshold() {
  // Not yet in TypeScript's library, nor in every browser.
  const { navigation } = window as { navigation?: { canGoBack: boolean } };
  if (!navigation || navigation.canGoBack) return;
  const { state } = window.history;
  window.history.replaceState({ ...state, isThreshold: true }, '');
  window.history.pushState(state, '');
}

/** Until it is let go, the browser's Back button calls `onBack` and leaves the page alone. The latest comes first. */
export function holdBrowserBack(onBack: () => void): () => void {
  addThreshold();
  holders.push(onBack);
  return () => {
    holders.splice(holders.indexOf(onBack), 1);
  };
}
