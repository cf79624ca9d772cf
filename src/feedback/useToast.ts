import { useContext } from 'react';

import type { ToastType } from './toastKinds';
import { ToastContext } from './toastList';

interface Toasts {
  /** Shows a toast, a success unless said otherwise, and returns its id. `duration` in milliseconds. */
  showToast: (message: string, type?: ToastType, duration?: number) => number | undefined;
  dismiss: (id: number) => void;
}

const nowhere: Toasts = { showToast: () => undefined, dismiss: () => {} };

/** Both functions stay the same for the provider's whole life. */
export function useToast(): Toasts {
  return useContext(ToastContext) ?? nowhere;
}
