import { useEffect, useRef } from 'react';
import {
  Animated,
  Easing,
  Platform,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';

export const tabbarTranslateY = new Animated.Value(0);

const OUT_OF_VIEW = 106;
const SCROLL_THRESHOLD = 8;

let hidden = false;
let movement: Animated.CompositeAnimation | undefined;

function moveTo(toValue: number, duration: number) {
  movement?.stop();
  const next = Animated.timing(tabbarTranslateY, {
    toValue,
    duration,
    easing: Easing.out(Easing.cubic),
    useNativeDriver: Platform.OS !== 'web',
  });
  movement = next;
  next.start(() => {
    if (movement === next) movement = undefined;
  });
}

export function animateTabBar(offset: number, { duration }: { duration?: number } = {}): void {
  const hide = offset > 0;
  if (hide === hidden) return;
  hidden = hide;
  moveTo(offset, duration || 250);
}

export const resetTabBar = () => animateTabBar(0, { duration: 200 });

/**
 * Hides the tab bar while a page scrolls down, and shows it on the way up. The bar also returns when
 * the list loads anew or the page closes: a short page cannot be scrolled to bring it back.
 */
export function useTabBarScroll(isLoading = false) {
  const last = useRef(0);
  useEffect(() => resetTabBar, [isLoading]);
  return {
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      const { y } = nativeEvent.contentOffset;
      const moved = y - last.current;
      last.current = y;
      // With `y` at 0 or below, an iPhone's page is only springing back after a pull.
      if (moved > SCROLL_THRESHOLD && y > 0) animateTabBar(OUT_OF_VIEW);
      else if (moved < -SCROLL_THRESHOLD) animateTabBar(0);
    },
  };
}
