import { useRef } from 'react';

/**
 * What follows a sheet starts once it has gone: iOS opens nothing over one that is leaving, and does
 * not try again.
 *
 *     const { leaveFor, start } = useNextStep(onClose);
 *     <BottomSheet onClosed={start} …>
 */
export function useNextStep(close: () => void) {
  const next = useRef<(() => void) | null>(null);
  return {
    leaveFor: (step: () => void) => {
      next.current = step;
      close();
    },
    start: () => {
      const step = next.current;
      next.current = null;
      step?.();
    },
  };
}
