import type { PressableProps } from 'react-native';

type LongPressProps = Pick<
  PressableProps,
  'onLongPress' | 'accessibilityActions' | 'onAccessibilityAction'
>;

export function longPress(label: string, action: () => void): LongPressProps {
  return {
    onLongPress: action,
    accessibilityActions: [{ name: 'longpress', label }],
    onAccessibilityAction: ({ nativeEvent }) => {
      if (nativeEvent.actionName === 'longpress') action();
    },
  };
}
