import { useState } from 'react';
import {
  Platform,
  Pressable,
  type GestureResponderEvent,
  type LayoutChangeEvent,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { a11yChoice, a11yLink, MIN_TAP_SIZE, minHitSlop, type ChoiceRole } from '../../platform/a11y';
import { useTapGuard } from './useTapGuard';

interface Props extends Omit<PressableProps, 'role' | 'style' | 'onPress'> {
  /** What screen readers say. */
  label: string;
  hint?: string;
  /** What it is for screen readers; "link" leads out of the app. */
  role?: ChoiceRole | 'switch' | 'link';
  /** On, ticked or selected. Leave it out where nothing is chosen. */
  isChosen?: boolean;
  /** While the promise that it returns is pending, further presses are ignored. */
  onPress?: (event: GestureResponderEvent) => unknown;
  /** Takes the place of the usual dimming while a finger is on it. */
  pressedStyle?: ViewStyle;
  style?: StyleProp<ViewStyle>;
}

/**
 * Whatever can be pressed and does not look like a `Button`: rows, cards, pictures, words. Smaller
 * than a fingertip, it also takes the taps beside it; `hitSlop` says otherwise.
 */
export function Touch({
  label,
  hint,
  role = 'button',
  isChosen,
  disabled,
  onPress,
  pressedStyle = PRESSED,
  style,
  hitSlop,
  onLayout,
  ...pressable
}: Props) {
  const press = useTapGuard(onPress);
  const [isSmall, setSmall] = useState(false);
  const measure = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    const { width, height } = event.nativeEvent.layout;
    setSmall(Math.min(width, height) < MIN_TAP_SIZE);
  };
  const name =
    role === 'link'
      ? a11yLink(label, { hint })
      : a11yChoice(role, label, isChosen, { disabled: !!disabled, hint });
  return (
    <Pressable
      {...name}
      disabled={disabled}
      hitSlop={hitSlop ?? (isSmall ? minHitSlop : undefined)}
      // Browsers know no `hitSlop`.
      onLayout={Platform.OS === 'web' || hitSlop !== undefined ? onLayout : measure}
      onPress={press}
      style={({ pressed }) => [style, pressed && pressedStyle]}
      {...pressable}
    />
  );
}

const PRESSED = { opacity: 0.7 };
