import type { IconName } from '../theme/iconName';
import type { Palette } from '../theme/palettes';

/** For a sentence that also says what comes next. */
export const LONG_TOAST_MS = 5000;

export type ToastType = 'success' | 'error' | 'info' | 'warning' | (string & {});

interface ToastKind {
  duration: number;
  color: Exclude<keyof Palette, 'statusBar'>;
  icon: IconName;
}

const kinds = new Map<string, ToastKind>([
  ['success', { duration: 3000, color: 'success', icon: 'check-circle' }],
  ['error', { duration: 5000, color: 'danger', icon: 'x-circle' }],
  ['info', { duration: 4000, color: 'info', icon: 'info' }],
  ['warning', { duration: 4500, color: 'warning', icon: 'alert-triangle' }],
]);

const other: ToastKind = { duration: 3000, color: 'gold', icon: 'info' };

export function toastKind(type: ToastType): ToastKind {
  return kinds.get(type) ?? other;
}
