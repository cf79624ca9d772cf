import { useEffect, useState, type ReactNode } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';

export interface LoopingViewProps {
  moves: 'opacity' | 'translateX' | 'scale';
  from: number;
  to: number;
  duration: number;
  alternates?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function LoopingView({
  moves,
  from,
  to,
  duration,
  alternates = false,
  style,
  children,
}: LoopingViewProps) {
  const [value] = useState(() => new Animated.Value(from));

  useEffect(() => {
    const go = (toValue: number) =>
      Animated.timing(value, { toValue, duration, useNativeDriver: true });
    value.setValue(from);
    const loop = Animated.loop(alternates ? Animated.sequence([go(to), go(from)]) : go(to));
    loop.start();
    return () => loop.stop();
  }, [value, from, to, duration, alternates]);

  const moving = {
    opacity: { opacity: value },
    translateX: { transform: [{ translateX: value }] },
    scale: { transform: [{ scale: value }] },
  }[moves];
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}
