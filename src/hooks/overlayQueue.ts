import { useEffect, useState } from 'react';

import { useIsInFront } from './useIsInFront';

/** iOS ignores a Modal that opens while another one is closing. */
const PAUSE_MS = 400;

let standing = 0;
let served: (() => void) | null = null;
let waiting: (() => void)[] = [];
let pause: ReturnType<typeof setTimeout> | undefined;

function serveNext() {
  if (standing > 0 || served || pause) return;
  served = waiting.shift() ?? null;
  served?.();
}

function stopPause() {
  clearTimeout(pause);
  pause = undefined;
}

function startPause() {
  stopPause();
  pause = setTimeout(() => {
    pause = undefined;
    serveNext();
  }, PAUSE_MS);
}

/** Automatic dialogs wait until the returned function is called: do so when the open dialog has gone. */
export function holdDialogs(): () => void {
  standing += 1;
  stopPause();
  return () => {
    standing -= 1;
    startPause();
  };
}

let covering = 0;

/** Call the returned function as soon as the dialog starts to close. */
export function markPageCovered(): () => void {
  covering += 1;
  return () => {
    covering -= 1;
  };
}

export const isPageCovered = () => covering > 0;

function waitForTurn(open: () => void): () => void {
  waiting.push(open);
  serveNext();
  return () => {
    waiting = waiting.filter((other) => other !== open);
    if (served !== open) return;
    served = null;
    startPause();
  };
}

/**
 * For dialogs that open by themselves, such as a greeting: `true` when it may open. They come one at a time,
 * and never over another dialog.
 */
export function useDialogTurn(isWanted: boolean): boolean {
  const [isServed, setServed] = useState(false);
  const isInFront = useIsInFront();
  const isDue = isWanted && isInFront;
  useEffect(() => {
    if (!isDue) return;
    const leave = waitForTurn(() => setServed(true));
    return () => {
      leave();
      setServed(false);
    };
  }, [isDue]);
  return isDue && isServed;
}
