import { useState, type ReactNode } from 'react';
import {
  Pressable,
  type AccessibilityActionEvent,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import type { YearActivityCell } from '../../../utils/yearActivity';
import { dayLabel } from './readingDay';

interface Props {
  weeks: YearActivityCell[][];
  /** From one square to the next. */
  pitch: number;
  onPress: (day: YearActivityCell) => void;
  style?: StyleProp<ViewStyle>;
  /** A column of squares for each week. */
  children: ReactNode;
}

const ACTIONS = ['increment', 'decrement', 'activate'].map((name) => ({ name }));

/**
 * The year's squares as one button, for phones. Their screen readers would stop at 369 buttons: here
 * a swipe up or down goes to the next day, and a double tap chooses it.
 */
export function DaysButton({ weeks, pitch, onPress, style, children }: Props) {
  const [date, setDate] = useState<string>();
  const days = weeks.flat().filter(({ isFuture }) => !isFuture);
  const index = days.findIndex((day) => day.date === date);
  const place = index < 0 ? days.length - 1 : index;
  const day = days[place];
  if (!day) return null;

  const touch = ({ nativeEvent: { locationX, locationY } }: GestureResponderEvent) => {
    const touched = weeks[Math.floor(locationX / pitch)]?.[Math.floor(locationY / pitch)];
    if (touched && !touched.isFuture) onPress(touched);
  };
  const act = ({ nativeEvent: { actionName } }: AccessibilityActionEvent) => {
    if (actionName === 'activate') return onPress(day);
    const next = days[place + (actionName === 'increment' ? 1 : -1)];
    if (next) setDate(next.date);
  };
  return (
    <Pressable
      accessibilityRole="adjustable"
      accessibilityValue={{ text: dayLabel(day) }}
      accessibilityActions={ACTIONS}
      onAccessibilityAction={act}
      // Without this, Android's screen reader does not read the next day.
      accessibilityLiveRegion="polite"
      onPress={touch}
      // `touch` measures from the corner of the whole row, so no square may take the touch.
      pointerEvents="box-only"
      style={style}
    >
      {children}
    </Pressable>
  );
}
