import { useEffect, type ReactNode } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

export interface LoopingViewProps {
  moves: 'opacity' | 'translateX' | 'scale';
  from: number;
  to: number;
  duration: number;
  alternates?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const eased = Easing.inOut(Easing.ease);
/** One animation for both ways: with two, the app would wake up at each turn. */
const thereAndBack = (part: number) => eased(1 - Math.abs(1 - 2 * part));

function makeLoop({ moves, from, to, duration, alternates }: LoopingViewProps) {
  const value = new Animated.Value(from);
  const animation = Animated.loop(
    Animated.timing(value, {
      toValue: to,
      duration: alternates ? 2 * duration : duration,
      easing: alternates ? thereAndBack : eased,
      useNativeDriver: true,
    }),
  );
  let views = 0;
  let hasMoved = false;
  const join = () => {
    views += 1;
    if (views === 1) {
      // Only after a pause, since this draws each view again.
      if (hasMoved) value.setValue(from);
      hasMoved = true;
      animation.start();
    }
    return () => {
      views -= 1;
      if (views === 0) animation.stop();
    };
  };
  const style = {
    opacity: { opacity: value },
    translateX: { transform: [{ translateX: value }] },
    scale: { transform: [{ scale: value }] },
  }[moves];
  return { join, style };
}

const loops = new Map<string, ReturnType<typeof makeLoop>>();

/** Views that move alike share one animation: a page that loads has dozens. */
function loopOf(props: LoopingViewProps) {
  const { moves, from, to, duration, alternates } = props;
  const key = [moves, from, to, duration, alternates].join();
  const loop = loops.get(key) ?? makeLoop(props);
  loops.set(key, loop);
  return loop;
}

export function LoopingView(props: LoopingViewProps) {
  const { join, style } = loopOf(props);
  useEffect(join, [join]);
  return <Animated.View style={[props.style, style]}>{props.children}</Animated.View>;
}
