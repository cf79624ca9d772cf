import { useEffect, useRef } from 'react';
import { Animated, Easing, Platform, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

/** How far down the tab bar is moved: 0 is its place. One for the whole app, as the bar itself. */
export const tabbarTranslateY = new Animated.Value(0);

/** The shift that puts the bar out of view. */
const OUT_OF_VIEW = 106;
/** Less movement than this between two scroll events is not a decision to look up or down. */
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

/** Hides the bar (an offset above 0) or shows it (0); asking again for the same changes nothing. */
export function animateTabBar(offset: number, { duration }: { duration?: number } = {}): void {
  const hide = offset > 0;
  if (hide === hidden) return;
  hidden = hide;
  moveTo(offset, duration || 250);
}

export function resetTabBar(): void {
  hidden = false;
  moveTo(0, 200);
}

/**
 * Props for a scrolling page that hides the tab bar on the way down and shows it on the way up. The
 * bar returns when the list starts anew: a short one could not bring it back.
 */
export function useTabBarScroll(isLoading = false) {
  const last = useRef(0);
  useEffect(resetTabBar, [isLoading]);
  return {
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      const { y } = nativeEvent.contentOffset;
      const moved = y - last.current;
      last.current = y;
      // At 0 or above, the page is only springing back after being pulled down on iOS.
      if (moved > SCROLL_THRESHOLD && y > 0) animateTabBar(OUT_OF_VIEW);
      else if (moved < -SCROLL_THRESHOLD) animateTabBar(0);
    },
  };
}
