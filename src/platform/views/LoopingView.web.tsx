/*
 * Turns a movement into a CSS animation that the browser repeats by itself, laid over the caller's
 * style. The styles stay in a map under a key joined from the five values, so views that move
 * alike share one.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';

import type { LoopingViewProps } from './LoopingView';

const looks = new Map<string, ViewStyle>();

/** react-native-web accepts keyframes in `StyleSheet.create` only, so each movement gets a style once. */
function movement({ moves, from, to, duration, alternates }: LoopingViewProps): ViewStyle {
  // An omitted `alternates` joins as an empty text, so it and false get separate but equal styles.
  const key = [moves, from, to, duration, alternates].join();
  const known = looks.get(key);
  if (known) return known;

  const frame = (value: number) =>
    ({
      opacity: { opacity: value },
      translateX: { transform: `translateX(${value}px)` },
      scale: { transform: `scale(${value})` },
    })[moves];
  // `duration` is for one way: with `alternates`, there and back takes twice as long.
  const { look } = StyleSheet.create({
    look: {
      animationKeyframes: { from: frame(from), to: frame(to) },
      animationDuration: `${duration}ms`,
      animationTimingFunction: 'ease-in-out',
      animationIterationCount: 'infinite',
      animationDirection: alternates ? 'alternate' : 'normal',
    } as ViewStyle,
  });
  looks.set(key, look);
  return look;
}

export function LoopingView(props: LoopingViewProps) {
  return <View style={[props.style, movement(props)]}>{props.children}</View>;
}
