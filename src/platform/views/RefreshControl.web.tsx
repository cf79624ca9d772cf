import {
  cloneElement,
  isValidElement,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import { Pressable, Text, View, type RefreshControlProps, type ViewStyle } from 'react-native';

import { glyphs, iconNames } from '../../theme/glyphs';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { a11yBtn } from '../a11y';
import { Glyph } from './Glyph';
import { Spinner } from './Spinner';

const PULL = 120;
const OFFER_TIME_MS = 4000;
/** After scrolling to the top, a wheel or touchpad goes on sending events. */
const REST_MS = 300;

/**
 * Browsers have no pull to refresh inside a page. Fingers pull as on phones; scrolling up at the top, or the
 * Tab key, shows a button that does the same.
 */
export function RefreshControl({ children, enabled = true, ...control }: RefreshControlProps) {
  // react-native-web passes the scroll view as `children`.
  if (!isValidElement<{ children?: ReactNode }>(children)) return null;
  const pull = enabled && control.onRefresh ? <Pull {...control} /> : null;
  return cloneElement(children, undefined, pull, children.props.children);
}

function Pull({ refreshing, onRefresh, progressViewOffset = 0, tintColor }: RefreshControlProps) {
  const place = useRef<View>(null);
  const [isOffered, setOffered] = useState(false);
  const [isFocused, setFocused] = useState(false);
  const [pulled, setPulled] = useState(0);

  const refresh = () => {
    setOffered(false);
    if (!refreshing) onRefresh?.();
  };
  const onPulled = useEffectEvent(refresh);

  useEffect(() => {
    const list = (place.current as unknown as HTMLElement).parentElement;
    if (!list) return;
    list.style.overscrollBehaviorY = 'contain';
    const listening = new AbortController();
    const on = <Name extends keyof HTMLElementEventMap>(
      name: Name,
      react: (event: HTMLElementEventMap[Name]) => void,
    ) => list.addEventListener(name, react, { passive: true, signal: listening.signal });

    let lastScroll = 0;
    let start: Touch | undefined;
    let distance = 0;
    on('scroll', () => {
      lastScroll = Date.now();
      if (list.scrollTop > 0) setOffered(false);
    });
    on('wheel', ({ deltaY }) => {
      const isAtTop = list.scrollTop <= 0 && Date.now() - lastScroll > REST_MS;
      if (isAtTop && deltaY < 0) setOffered(true);
    });
    on('touchstart', ({ touches }) => {
      start = list.scrollTop <= 0 && touches.length === 1 ? touches[0] : undefined;
    });
    on('touchmove', ({ touches }) => {
      const touch = touches[0];
      if (!start || !touch) return;
      const down = touch.clientY - start.clientY;
      const isPull = list.scrollTop <= 0 && down > Math.abs(touch.clientX - start.clientX);
      distance = isPull ? Math.min(down, PULL) : 0;
      setPulled(distance / PULL);
    });
    const release = () => {
      if (distance === PULL) onPulled();
      distance = 0;
      start = undefined;
      setPulled(0);
    };
    on('touchend', release);
    on('touchcancel', () => {
      distance = 0;
      release();
    });
    return () => listening.abort();
  }, []);

  useEffect(() => {
    if (!isOffered) return;
    const timer = setTimeout(() => setOffered(false), OFFER_TIME_MS);
    return () => clearTimeout(timer);
  }, [isOffered]);

  const isShown = refreshing || isOffered || isFocused;
  return (
    <View ref={place} style={styles.place}>
      <Pressable
        {...a11yBtn('Actualiser')}
        aria-busy={refreshing}
        onPress={refresh}
        onFocus={({ target }) =>
          setFocused((target as unknown as HTMLElement).matches(':focus-visible'))
        }
        onBlur={() => setFocused(false)}
        style={[
          styles.button,
          fading,
          {
            top: Spacing.sm + progressViewOffset,
            opacity: isShown ? 1 : pulled,
            pointerEvents: isShown ? 'auto' : 'none',
          },
        ]}
      >
        {refreshing ? (
          <Spinner color={tintColor ?? Colors.gold} />
        ) : (
          <>
            <Glyph path={glyphs[iconNames['refresh-cw']]} size={14} color={Colors.gold} />
            <Text style={styles.text}>Actualiser</Text>
          </>
        )}
      </Pressable>
    </View>
  );
}

const fading = { transitionProperty: 'opacity', transitionDuration: '150ms' } as ViewStyle;

const styles = themedStyles(() => ({
  place: { height: 0, alignItems: 'center', zIndex: 1 },
  button: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    height: 36,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    boxShadow: '0 2px 8px rgba(0,0,0,0.12)',
  },
  text: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 13 },
}));
