import type { KeyboardEvent, MouseEvent, TouchEvent } from 'react';
import type { PressableProps } from 'react-native';

let isHeld = false;

export function longPress(_label: string, action: () => void): PressableProps {
  const props = {
    onLongPress: () => {
      isHeld = true;
      action();
    },
    // Without this, lifting the finger would click the menu that has just opened under it.
    onTouchStart: () => {
      isHeld = false;
    },
    onTouchEnd: (event: TouchEvent) => {
      if (isHeld) event.preventDefault();
    },
    onContextMenu: (event: MouseEvent) => {
      // On touch screens a long press also fires `contextmenu`.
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
