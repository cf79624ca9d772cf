import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Easing, Platform } from 'react-native';

import { useIsInFront } from '../../../hooks/useIsInFront';
import { useReduceMotion } from '../../../hooks/useReduceMotion';

type Step = [scale: number, duration: number, easing: 'out' | 'inOut'];

const RHYTHMS = {
  flame: [
    [1.12, 400, 'out'],
    [0.96, 350, 'inOut'],
    [1.05, 300, 'out'],
    [1, 550, 'inOut'],
  ],
  trend: [
    [1.18, 500, 'out'],
    [1, 650, 'inOut'],
  ],
  score: [
    [1.08, 420, 'out'],
    [1, 380, 'inOut'],
    [1.04, 300, 'out'],
    [1, 520, 'inOut'],
  ],
} satisfies Record<string, Step[]>;

const CURVES = { out: Easing.out(Easing.quad), inOut: Easing.inOut(Easing.quad) };

interface Props {
  rhythm: keyof typeof RHYTHMS;
  children: ReactNode;
}

/** A small sign of life that goes on while its page is in front; still with reduced motion. */
export function Beating({ rhythm, children }: Props) {
  const isBehind = !useIsInFront();
  const reduceMotion = useReduceMotion();
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (reduceMotion || isBehind) return;
    const steps: Step[] = RHYTHMS[rhythm];
    const loop = Animated.loop(
      Animated.sequence(
        steps.map(([toValue, duration, easing]) =>
          Animated.timing(scale, {
            toValue,
            duration,
            easing: CURVES[easing],
            useNativeDriver: Platform.OS !== 'web',
            isInteraction: false,
          }),
        ),
      ),
    );
    loop.start();
    return () => {
      loop.stop();
      scale.setValue(1);
    };
  }, [scale, rhythm, reduceMotion, isBehind]);
  return <Animated.View style={{ transform: [{ scale }] }}>{children}</Animated.View>;
}
