import type { PressableProps } from 'react-native';

/** A long press, which screen readers offer as an action under its own name. */
export function longPress(label: string, action: () => void): PressableProps {
  return {
    onLongPress: action,
    accessibilityActions: [{ name: 'longpress', label }],
    onAccessibilityAction: ({ nativeEvent }) => {
      if (nativeEvent.actionName === 'longpress') action();
    },
  };
}
