import { useEffect, useState, type ReactElement } from 'react';
import { Animated, PanResponder, Platform, View, type ViewStyle } from 'react-native';

import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';

interface Props {
  action: (close: () => void) => ReactElement;
  children: ReactElement;
}

const LONGEST_TAP_MOVE = 10;
const SHORTEST_SWIPE = 0.4;
/** A quick swipe counts as if it had gone on for this long. */
const RUN_ON_MS = 50;

function createSwipe(setUncovered: (isUncovered: boolean) => void) {
  const offset = new Animated.Value(0);
  let isOpen = false;
  let duration = 0;
  let width = 0;

  const settle = (opens: boolean) => {
    isOpen = opens;
    Animated.timing(offset, {
      toValue: opens ? -width : 0,
      duration,
      useNativeDriver: Platform.OS !== 'web',
    }).start(({ finished }) => {
      if (finished && !isOpen) setUncovered(false);
    });
  };
  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
      Math.abs(dx) > Math.max(LONGEST_TAP_MOVE, Math.abs(dy)),
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => setUncovered(true),
    onPanResponderMove: (_event, { dx }) =>
      offset.setValue(Math.min(0, Math.max(-width, dx - (isOpen ? width : 0)))),
    onPanResponderRelease: (_event, { dx, vx }) =>
      settle(dx + vx * RUN_ON_MS < (isOpen ? SHORTEST_SWIPE : -SHORTEST_SWIPE)),
    onPanResponderTerminate: () => settle(isOpen),
  });
  return {
    panHandlers,
    moved: { transform: [{ translateX: offset }] },
    close: () => settle(false),
    setWidth: (next: number) => {
      width = next;
      // A quick swipe ends before the action is laid out.
      if (isOpen) settle(true);
    },
    setDuration: (next: number) => {
      duration = next;
    },
  };
}

/** A swipe to the left uncovers `action`. Offer it elsewhere too: not everybody can swipe. */
export function SwipeRow({ action, children }: Props) {
  const reduceMotion = useReduceMotion();
  const [isUncovered, setUncovered] = useState(false);
  const [swipe] = useState(() => createSwipe(setUncovered));
  useEffect(() => swipe.setDuration(reduceMotion ? 0 : 200), [swipe, reduceMotion]);
  return (
    <View {...swipe.panHandlers} style={styles.row}>
      {isUncovered && (
        <View
          onLayout={({ nativeEvent }) => swipe.setWidth(nativeEvent.layout.width)}
          style={styles.action}
        >
          {action(swipe.close)}
        </View>
      )}
      <Animated.View style={swipe.moved}>
        {children}
        {/* Takes the touches of the moved row: the next tap closes it. */}
        {isUncovered && (
          <View
            onStartShouldSetResponder={() => true}
            onResponderRelease={swipe.close}
            style={layout.cover}
          />
        )}
      </Animated.View>
    </View>
  );
}

const styles = themedStyles(() => ({
  // For browsers, which would scroll sideways and select the text.
  row: { touchAction: 'pan-y', userSelect: 'none' } as ViewStyle,
  action: { position: 'absolute', top: 0, right: 0, bottom: 0, flexDirection: 'row' },
}));
