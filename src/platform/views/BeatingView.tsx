import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing } from 'react-native';

export type Beat = [scale: number, duration: number, easing: 'out' | 'inOut'];

export interface BeatingViewProps {
  /** The last one must lead back to a scale of 1. */
  beats: Beat[];
  children: ReactNode;
}

const CURVES = { out: Easing.out(Easing.quad), inOut: Easing.inOut(Easing.quad) };

export function BeatingView({ beats, children }: BeatingViewProps) {
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    const loop = Animated.loop(
      Animated.sequence(
        beats.map(([toValue, duration, easing]) =>
          Animated.timing(scale, {
            toValue,
            duration,
            easing: CURVES[easing],
            useNativeDriver: true,
            isInteraction: false,
          }),
        ),
      ),
    );
    loop.start();
    return () => loop.stop();
  }, [scale, beats]);
  return <Animated.View style={{ transform: [{ scale }] }}>{children}</Animated.View>;
}
