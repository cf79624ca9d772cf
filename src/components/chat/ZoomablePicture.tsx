import { useState } from 'react';
import {
  Animated,
  PanResponder,
  type GestureResponderEvent,
  type PanResponderGestureState,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { wheelZoomProps } from '../../platform/input/wheelZoom';
import { Picture, type PictureProps } from '../../platform/views/Picture';
import { themedStyles } from '../../theme/themedStyles';

const MAX_ZOOM = 4;

const between = (least: number, value: number, most: number) =>
  Math.min(most, Math.max(least, value));

function fingerDistance({ nativeEvent: { touches } }: GestureResponderEvent): number | null {
  const [a, b] = touches;
  return a && b ? Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY) : null;
}

function createZoom() {
  const scale = new Animated.Value(1);
  const place = new Animated.ValueXY();
  let size = { width: 0, height: 0 };
  let now = { scale: 1, x: 0, y: 0 };
  /** Where the gesture began; taken anew when the number of fingers changes. */
  let start: { distance: number | null; dx: number; dy: number; now: typeof now } | null = null;

  const show = (next: typeof now) => {
    const room = (side: number) => (side * (next.scale - 1)) / 2;
    now = {
      scale: next.scale,
      x: between(-room(size.width), next.x, room(size.width)),
      y: between(-room(size.height), next.y, room(size.height)),
    };
    scale.setValue(now.scale);
    place.setValue(now);
  };
  const move = (event: GestureResponderEvent, { dx, dy }: PanResponderGestureState) => {
    const distance = fingerDistance(event);
    if (!start || (distance === null) !== (start.distance === null)) {
      start = { distance, dx, dy, now };
    }
    const zoom = distance && start.distance ? distance / start.distance : 1;
    show({
      scale: between(1, start.now.scale * zoom, MAX_ZOOM),
      x: start.now.x + dx - start.dx,
      y: start.now.y + dy - start.dy,
    });
  };
  const end = () => {
    start = null;
  };
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onPanResponderMove: move,
    onPanResponderRelease: end,
    onPanResponderTerminate: end,
  });
  return {
    panHandlers: {
      ...panHandlers,
      ...wheelZoomProps((step) => show({ ...now, scale: between(1, now.scale * step, MAX_ZOOM) })),
    },
    transform: [...place.getTranslateTransform(), { scale }],
    measure: (next: typeof size) => {
      size = next;
    },
  };
}

interface Props extends Pick<PictureProps, 'onLoad' | 'onError'> {
  address: string;
  label: string;
  style?: StyleProp<ViewStyle>;
}

export function ZoomablePicture({ address, label, style, onLoad, onError }: Props) {
  const [zoom] = useState(createZoom);
  return (
    <Animated.View
      {...zoom.panHandlers}
      accessible
      role="img"
      aria-label={label}
      accessibilityHint="Pincer pour zoomer, bouton fermer en haut à droite"
      onLayout={({ nativeEvent: { layout } }) => zoom.measure(layout)}
      style={[styles.frame, style, { transform: zoom.transform }]}
    >
      <Picture source={address} fit="contain" onLoad={onLoad} onError={onError} />
    </Animated.View>
  );
}

const styles = themedStyles(() => ({
  // Clear of the close button. Without `touchAction`, browsers would zoom the page too.
  frame: {
    position: 'absolute',
    top: '15%',
    bottom: '15%',
    left: 0,
    right: 0,
    touchAction: 'none',
  },
}));
