import type { KeyboardEvent, MouseEvent, TouchEvent } from 'react';
import type { PressableProps } from 'react-native';

let isHeld = false;

/** The same action for a mouse's right button, the context-menu key and Shift+Enter. */
export function longPress(_label: string, action: () => void): PressableProps {
  const props = {
    onLongPress: () => {
      isHeld = true;
      action();
    },
    // Lifting the finger would click what has appeared under it, and close it at once.
    onTouchStart: () => {
      isHeld = false;
    },
    onTouchEnd: (event: TouchEvent) => {
      if (isHeld) event.preventDefault();
    },
    onContextMenu: (event: MouseEvent) => {
      // A finger held down asks for the menu too, and has had its long press already.
      if (event.defaultPrevented) return;
      event.preventDefault();
      action();
    },
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== 'Enter' || !event.shiftKey) return;
      event.preventDefault();
      action();
    },
  };
  return props as object;
}
