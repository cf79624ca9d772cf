import { createContext } from 'react';
import { AccessibilityInfo, Animated, Platform } from 'react-native';

import { toastKind, type ToastType } from './toastKinds';

export interface Toast {
  id: number;
  message: string;
  type: ToastType;
  /** 0 hidden, 1 shown. Kept here so that another layer can take the toast over. */
  presence: Animated.Value;
  leaving: boolean;
}

interface ToastState {
  toasts: readonly Toast[];
  /** The layers that could draw the toasts, the one on top last. */
  layers: readonly string[];
  reduceMotion: boolean;
  /** How many QR codes are on the screen for another phone to scan. */
  codes: number;
}

const MOST_SHOWN = 3;
export const MOVEMENT_TIME_MS = 200;

let lastId = 0;

export function createToastList() {
  let state: ToastState = { toasts: [], layers: [], reduceMotion: false, codes: 0 };
  const readers = new Set<() => void>();
  const timers = new Map<number, ReturnType<typeof setTimeout>>();

  function change(next: Partial<ToastState>) {
    state = { ...state, ...next };
    for (const tell of readers) tell();
  }

  function keep(toasts: readonly Toast[]) {
    for (const { id } of state.toasts) {
      if (toasts.some((toast) => toast.id === id)) continue;
      clearTimeout(timers.get(id));
      timers.delete(id);
    }
    change({ toasts });
  }

  function dismiss(id: number) {
    if (state.toasts.some((toast) => toast.id === id)) {
      keep(state.toasts.filter((toast) => toast.id !== id));
    }
  }

  function leave(id: number) {
    if (state.reduceMotion) return dismiss(id);
    timers.set(id, setTimeout(dismiss, MOVEMENT_TIME_MS, id));
    keep(state.toasts.map((toast) => (toast.id === id ? { ...toast, leaving: true } : toast)));
  }

  function showToast(message: string, type: ToastType = 'success', duration = 0) {
    const id = ++lastId;
    const presence = new Animated.Value(state.reduceMotion ? 1 : 0);
    timers.set(id, setTimeout(leave, duration || toastKind(type).duration, id));
    keep([...state.toasts, { id, message, type, presence, leaving: false }].slice(-MOST_SHOWN));
    // iOS has no live regions.
    if (Platform.OS === 'ios') {
      AccessibilityInfo.announceForAccessibilityWithOptions(message, { queue: type !== 'error' });
    }
    return id;
  }

  return {
    showToast,
    dismiss,
    clear: () => keep([]),
    read: () => state,
    subscribe(reader: () => void) {
      readers.add(reader);
      return () => {
        readers.delete(reader);
      };
    },
    setReduceMotion: (reduceMotion: boolean) => change({ reduceMotion }),
    addCode() {
      change({ codes: state.codes + 1 });
      return () => change({ codes: state.codes - 1 });
    },
    addLayer(layer: string, beneath: boolean) {
      change({ layers: beneath ? [layer, ...state.layers] : [...state.layers, layer] });
      return () => change({ layers: state.layers.filter((other) => other !== layer) });
    },
  };
}

export type ToastList = ReturnType<typeof createToastList>;

export const ToastContext = createContext<ToastList | null>(null);
