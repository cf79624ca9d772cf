import { useContext, useEffect, useState, type ReactNode } from 'react';

import { ToastLayer } from './ToastLayer';
import type { ToastType } from './toastKinds';
import { createToastList, ToastContext } from './toastList';
import { useReduceMotion } from '../hooks/useReduceMotion';

export function ToastProvider({ children }: { children: ReactNode }) {
  const [list] = useState(createToastList);
  const reduceMotion = useReduceMotion();

  useEffect(() => list.setReduceMotion(reduceMotion), [list, reduceMotion]);
  useEffect(() => list.clear, [list]);

  return (
    <ToastContext value={list}>
      {children}
      <ToastLayer beneath />
    </ToastContext>
  );
}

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
