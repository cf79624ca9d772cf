import { useContext } from 'react';

import type { ToastType } from './toastKinds';
import { ToastContext } from './toastList';

interface Toasts {
  /** A success unless `type` says otherwise. `duration` is in milliseconds. Gives the toast's id. */
  showToast: (message: string, type?: ToastType, duration?: number) => number | undefined;
  dismiss: (id: number) => void;
}

const nowhere: Toasts = { showToast: () => undefined, dismiss: () => {} };

/** Both functions stay the same from render to render. */
export function useToast(): Toasts {
  return useContext(ToastContext) ?? nowhere;
}
