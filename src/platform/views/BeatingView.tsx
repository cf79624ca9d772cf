import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing } from 'react-native';

/** A size to reach, the time it takes in milliseconds, and how it starts and ends. */
export type Beat = [scale: number, duration: number, easing: 'out' | 'inOut'];

export interface BeatingViewProps {
  /** The last one leads back to 1. */
  beats: Beat[];
  children: ReactNode;
}

const CURVES = { out: Easing.out(Easing.quad), inOut: Easing.inOut(Easing.quad) };

/** Grows and shrinks without end, on the phone's own animation driver. */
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
