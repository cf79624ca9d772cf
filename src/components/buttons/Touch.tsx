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

import { LabelledAbove } from '../../hooks/useSpoken';
import {
  a11yChoice,
  a11yLink,
  MIN_TAP_SIZE,
  minHitSlop,
  type ChoiceRole,
} from '../../platform/a11y';
import { useTapGuard } from './useTapGuard';

interface Props extends Omit<PressableProps, 'role' | 'style' | 'onPress'> {
  /** For screen readers; not shown. */
  label: string;
  hint?: string;
  /** "link" leads out of the app. */
  role?: ChoiceRole | 'switch' | 'link';
  /** Leave it out where there is nothing to choose. */
  isChosen?: boolean;
  /** Presses are ignored while the returned promise is pending. */
  onPress?: (event: GestureResponderEvent) => unknown;
  pressedStyle?: ViewStyle;
  style?: StyleProp<ViewStyle>;
}

/**
 * For anything pressed that does not look like a `Button`. When smaller than a fingertip, it also
 * takes the taps just beside it, unless `hitSlop` is given.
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
    <LabelledAbove value={true}>
      <Pressable
        {...name}
        disabled={disabled}
        hitSlop={hitSlop ?? (isSmall ? minHitSlop : undefined)}
        // Browsers ignore `hitSlop`: nothing needs measuring there.
        onLayout={Platform.OS === 'web' || hitSlop !== undefined ? onLayout : measure}
        onPress={press}
        style={({ pressed }) => [style, pressed && pressedStyle]}
        {...pressable}
      />
    </LabelledAbove>
  );
}

const PRESSED = { opacity: 0.7 };
