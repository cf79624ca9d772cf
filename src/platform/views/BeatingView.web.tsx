import { useEffect, useRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import type { Beat, BeatingViewProps } from './BeatingView';

const CURVES = { out: 'ease-out', inOut: 'ease-in-out' };

const looks = new Map<Beat[], ViewStyle>();

/** Keyframes only work in a registered style: one for each rhythm. */
function rhythm(beats: Beat[]): ViewStyle {
  const known = looks.get(beats);
  if (known) return known;

  const whole = beats.reduce((sum, [, duration]) => sum + duration, 0);
  const frames: Record<string, object> = {};
  let scale = 1;
  let time = 0;
  for (const [next, duration, easing] of beats) {
    frames[`${(time / whole) * 100}%`] = {
      transform: `scale(${scale})`,
      animationTimingFunction: CURVES[easing],
    };
    scale = next;
    time += duration;
  }
  const { look } = StyleSheet.create({
    look: {
      animationKeyframes: { ...frames, '100%': { transform: `scale(${scale})` } },
      animationDuration: `${whole}ms`,
      animationIterationCount: 'infinite',
    } as ViewStyle,
  });
  looks.set(beats, look);
  return look;
}

/** The browser moves it by itself: `Animated` would draw sixty times a second for as long as it shows. */
export function BeatingView({ beats, children }: BeatingViewProps) {
  const view = useRef<View>(null);
  useEffect(() => {
    const element = view.current as unknown as HTMLElement;
    // Scrolled out of sight, it would keep the processor as busy.
    const observer = new IntersectionObserver((changes) => {
      element.style.animationPlayState = changes.at(-1)?.isIntersecting ? 'running' : 'paused';
    });
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return (
    <View ref={view} style={rhythm(beats)}>
      {children}
    </View>
  );
}
