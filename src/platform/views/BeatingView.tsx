/*
 * Plays the beats as one native sequence, again and again, but measures the view's place in the
 * window before each round. In sight, a round starts and its end leads to the next measurement;
 * out of sight, a timer asks again later. The effect's cleanup ends whichever of the two is
 * pending.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, Dimensions, Easing, type View } from 'react-native';

export type Beat = [scale: number, duration: number, easing: 'out' | 'inOut'];

export interface BeatingViewProps {
  /** The last one must lead back to a scale of 1. */
  beats: Beat[];
  children: ReactNode;
}

const CURVES = { out: Easing.out(Easing.quad), inOut: Easing.inOut(Easing.quad) };

/** A view that is scrolled out of sight looks this often whether it is back. */
const REST_MS = 1000;

export function BeatingView({ beats, children }: BeatingViewProps) {
  const view = useRef<View>(null);
  const [scale] = useState(() => new Animated.Value(1));
  // An array of beats written inline would be new at each render and restart the rhythm.
  useEffect(() => {
    let isOver = false;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const round = Animated.sequence(
      beats.map(([toValue, duration, easing]) =>
        Animated.timing(scale, {
          toValue,
          duration,
          easing: CURVES[easing],
          useNativeDriver: true,
          isInteraction: false,
        }),
      ),
    );
    const beat = () =>
      view.current?.measureInWindow((_x, y, _width, height) => {
        // The answer can come after the cleanup, and must not start anything then.
        if (isOver) return;
        const isInSight = y + height > 0 && y < Dimensions.get('window').height;
        // `finished` is false when `stop` cuts a round short, so the chain ends there.
        if (isInSight) round.start(({ finished }) => finished && beat());
        else timer = setTimeout(beat, REST_MS);
      });
    beat();
    return () => {
      isOver = true;
      clearTimeout(timer);
      round.stop();
    };
  }, [scale, beats]);
  return (
    <Animated.View ref={view} style={{ transform: [{ scale }] }}>
      {children}
    </Animated.View>
  );
}
