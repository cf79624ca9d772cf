import { useEffect, useState } from 'react';

import { useIsInFront } from './useIsInFront';

/**
 * Between what has left and what comes by itself. It is calmer, and iOS, which shows no Modal while
 * another one is leaving and does not try again, has then taken away also what went with its page.
 */
const PAUSE = 400;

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
  }, PAUSE);
}

/** Called by whatever opens over the page; what waits comes once all have left. */
export function standOverPage(): () => void {
  standing += 1;
  stopPause();
  return () => {
    standing -= 1;
    startPause();
  };
}

let covering = 0;

/** Called by whatever is open over the page, and not yet leaving. */
export function coverPage(): () => void {
  covering += 1;
  return () => {
    covering -= 1;
  };
}

/** Whether the member looks at something over the page in front. */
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
 * For what comes by itself, such as a greeting: `true` when it may open. One at a time, in the order
 * in which they were first wanted, and never over something that is open or still leaving.
 */
export function useTurn(isWanted: boolean): boolean {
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
