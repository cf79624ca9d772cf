import { useEffect, useState, type ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

export interface LoopingViewProps {
  /** What moves, and between which two values. */
  moves: 'opacity' | 'translateX' | 'scale';
  from: number;
  to: number;
  /** The time of one way, in milliseconds. */
  duration: number;
  /** Whether it goes back the way it came, or starts again from the first value. */
  back?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A movement without end, on the phone's own animation driver: JavaScript stays free meanwhile. */
export function LoopingView({
  moves,
  from,
  to,
  duration,
  back = false,
  style,
  children,
}: LoopingViewProps) {
  const [value] = useState(() => new Animated.Value(from));

  useEffect(() => {
    const go = (toValue: number) =>
      Animated.timing(value, { toValue, duration, useNativeDriver: true });
    value.setValue(from);
    const loop = Animated.loop(back ? Animated.sequence([go(to), go(from)]) : go(to));
    loop.start();
    return () => loop.stop();
  }, [value, from, to, duration, back]);

  const moving = {
    opacity: { opacity: value },
    translateX: { transform: [{ translateX: value }] },
    scale: { transform: [{ scale: value }] },
  }[moves];
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}
