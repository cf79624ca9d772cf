import { useEffect, useState, type ReactNode } from 'react';

import { createToastList, ToastContext } from '../../feedback/toastList';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { ToastLayer } from './ToastLayer';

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
