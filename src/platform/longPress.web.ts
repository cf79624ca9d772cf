import type { KeyboardEvent, MouseEvent } from 'react';
import type { PressableProps } from 'react-native';

/** The same action for a mouse's right button, the context-menu key and Shift+Enter. */
export function longPress(_label: string, action: () => void): PressableProps {
  const props = {
    onLongPress: action,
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
  return props;
}
