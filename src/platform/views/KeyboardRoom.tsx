import { useRef, useState, type ReactNode } from 'react';
import { View } from 'react-native';
import {
  initialWindowMetrics,
  SafeAreaInsetsContext,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';

import { useHeightAboveKeyboard } from '../input/heightAboveKeyboard';

interface Props {
  /** Pages beneath another one stay as they are. */
  isInFront?: boolean;
  /** Fills the window, also while the page lies below the offline banner. */
  isWindow?: boolean;
  children: ReactNode;
}

/**
 * Phones draw their keyboard over the app. This keeps everything inside above it: the navigator puts it around
 * each page, `Layer` around what lies over a page.
 */
export function KeyboardRoom({ isInFront = true, isWindow = false, children }: Props) {
  const view = useRef<View>(null);
  const [end, setEnd] = useState(0);
  const keyboardTop = useHeightAboveKeyboard();
  const pageInsets = useSafeAreaInsets();
  const insets = (isWindow && initialWindowMetrics?.insets) || pageInsets;
  const covered = isInFront && keyboardTop !== null ? Math.max(0, end - keyboardTop) : 0;
  const measure = () =>
    view.current?.measureInWindow((_x, y, _width, height) => setEnd(y + height));
  return (
    <View ref={view} onLayout={measure} style={{ flex: 1, paddingBottom: covered }}>
      {/* The keyboard covers the phone's own bar too. */}
      <SafeAreaInsetsContext value={{ ...insets, bottom: Math.max(0, insets.bottom - covered) }}>
        {children}
      </SafeAreaInsetsContext>
    </View>
  );
}
