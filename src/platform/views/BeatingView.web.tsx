import { useEffect, useRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import type { Beat, BeatingViewProps } from './BeatingView';

const CURVES = { out: 'ease-out', inOut: 'ease-in-out' };

const looks = new Map<Beat[], ViewStyle>();

/** react-native-web accepts keyframes in `StyleSheet.create` only, so each rhythm gets a style once. */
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

/** CSS animates this without JavaScript, unlike `Animated` in browsers. */
export function BeatingView({ beats, children }: BeatingViewProps) {
  const view = useRef<View>(null);
  useEffect(() => {
    const element = view.current as unknown as HTMLElement;
    // Browsers go on animating views that are scrolled out of sight.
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
