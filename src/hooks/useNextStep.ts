import { useRef } from 'react';

/**
 * Opens the next dialog once a sheet has closed: iOS ignores a Modal that opens while another one is closing.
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
