import { useState } from 'react';
import {
  PanResponder,
  Text,
  View,
  type GestureResponderEvent,
  type ViewProps,
  type ViewStyle,
} from 'react-native';

import { Picture } from '../../platform/views/Picture';
import { Spinner } from '../../platform/views/Spinner';
import { OnDark } from '../../theme/onDark';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import {
  measured,
  moved,
  placeOf,
  released,
  touched,
  zoomed,
  type Box,
  type Cropping,
  type Fingers,
  type Handle,
  type Point,
  type Size,
} from './cropping';

interface Props {
  uri: string;
  cropping: Cropping;
  onChange: (change: (known: Cropping) => Cropping) => void;
  busyLabel: string | null;
}

/** How far outside the area the middle between two fingers may lie. */
const MIDDLE_MARGIN = 60;

const pointOf = (x: number, y: number): Point | null =>
  Number.isFinite(x) && Number.isFinite(y) ? { x, y } : null;

/** Reads the touches at once: browsers change them with the next move, before React updates the state. */
function readFingers({ nativeEvent: { touches } }: GestureResponderEvent) {
  const [one, other] = touches;
  if (!one || !other) return () => null;
  const distance = Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY);
  const middle = pointOf(
    (one.locationX + other.locationX) / 2,
    (one.locationY + other.locationY) / 2,
  );
  return (area: Size | null): Fingers | null => {
    if (distance === 0 || !area) return null;
    const isNear =
      middle &&
      middle.x >= -MIDDLE_MARGIN &&
      middle.y >= -MIDDLE_MARGIN &&
      middle.x <= area.width + MIDDLE_MARGIN &&
      middle.y <= area.height + MIDDLE_MARGIN;
    return { distance, middle: isNear ? middle : null };
  };
}

const followFingers = (change: Props['onChange']) =>
  PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: ({ nativeEvent: { locationX, locationY } }) => {
      const at = pointOf(locationX, locationY);
      change((known) => touched(known, at));
    },
    onPanResponderMove: (event, { dx: x, dy: y }) => {
      const fingersIn = readFingers(event);
      change((known) => moved(known, { x, y }, fingersIn(known.area)));
    },
    onPanResponderRelease: () => change(released),
    onPanResponderTerminate: () => change(released),
  }).panHandlers;

/** Zooms with the wheel, for a mouse in a browser. React Native has no such event. */
const followWheel = (change: Props['onChange']) =>
  ({
    onWheel: ({ deltaY, nativeEvent: { offsetX, offsetY } }: React.WheelEvent) =>
      change((known) => zoomed(known, Math.exp(-deltaY / 400), { x: offsetX, y: offsetY })),
  }) as ViewProps;

export function CropArea({ uri, cropping, onChange, busyLabel }: Props) {
  const [handlers] = useState(() => ({ ...followFingers(onChange), ...followWheel(onChange) }));
  const { frame, touch, zoom } = cropping;
  const place = placeOf(cropping);
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel="Zone de recadrage de la photo"
      accessibilityHint="Glissez les coins pour la taille, les bords pour la largeur ou la hauteur seule, l'intérieur du cadre pour la déplacer, deux doigts pour zoomer"
      onLayout={({ nativeEvent: { layout } }) => onChange((known) => measured(known, layout))}
      style={[styles.area, NO_SCROLLING]}
      {...(busyLabel === null && handlers)}
    >
      {place && (
        <View style={[styles.picture, scaledTo(place, zoom)]}>
          <Picture source={uri} fit="fill" />
        </View>
      )}
      {place && frame && <Frame frame={frame} held={touch?.held} />}
      {busyLabel !== null && (
        <View style={styles.busy}>
          <Spinner size="large" color={OnDark.gold} />
          <Text style={[texts.medium, styles.busyText]}>{busyLabel}</Text>
        </View>
      )}
    </View>
  );
}

/** Phones decode a picture again for each size of its view. The view keeps its size, and is scaled. */
const scaledTo = ({ x, y, width, height }: Box, zoom: number): ViewStyle => ({
  left: x,
  top: y,
  width: (width / zoom) * SHARPNESS,
  height: (height / zoom) * SHARPNESS,
  transformOrigin: 'top left',
  transform: [{ scale: zoom / SHARPNESS }],
});
const SHARPNESS = 2;

const CORNERS: Handle[] = ['tl', 'tr', 'br', 'bl'];
const SIDES: Handle[] = ['l', 'r', 't', 'b'];

function Frame({ frame, held }: { frame: Box; held?: string }) {
  const { x, y, width, height } = frame;
  /** The place of a handle: centred on its corner, or on the middle of its side. */
  const at = (handle: Handle, across: number, along = across) => ({
    left: x + (handle.includes('l') ? 0 : handle.includes('r') ? width : width / 2) - across / 2,
    top: y + (handle.includes('t') ? 0 : handle.includes('b') ? height : height / 2) - along / 2,
    width: across,
    height: along,
  });
  return (
    <>
      <View style={[styles.dim, { top: 0, left: 0, right: 0, height: Math.max(0, y) }]} />
      <View style={[styles.dim, { top: y + height, left: 0, right: 0, bottom: 0 }]} />
      <View style={[styles.dim, { top: y, left: 0, width: Math.max(0, x), height }]} />
      <View style={[styles.dim, { top: y, left: x + width, right: 0, height }]} />
      <View style={[styles.frame, { left: x, top: y, width, height }]}>
        {[1, 2].map((third) => (
          <View
            key={`x${third}`}
            style={[styles.line, styles.upright, { left: (width * third) / 3 }]}
          />
        ))}
        {[1, 2].map((third) => (
          <View
            key={`y${third}`}
            style={[styles.line, styles.lying, { top: (height * third) / 3 }]}
          />
        ))}
      </View>
      {CORNERS.map((corner) => (
        <View
          key={corner}
          style={[
            styles.corner,
            at(corner, corner === held ? 24 : 18),
            corner === held && styles.heldCorner,
          ]}
        />
      ))}
      {SIDES.map((side) => (
        <View
          key={side}
          style={[
            styles.side,
            /[lr]/.test(side) ? at(side, 5, 30) : at(side, 30, 5),
            side === held && styles.heldSide,
          ]}
        />
      ))}
    </>
  );
}

/** Otherwise browsers scroll and zoom the page with the same fingers. */
const NO_SCROLLING = { touchAction: 'none', userSelect: 'none' } as ViewStyle;

const INK = '#1A1A1A';

// Only the area takes touches: React Native tells where they are within the view that was hit.
const styles = themedStyles(() => ({
  area: { flex: 1, overflow: 'hidden' },
  picture: { position: 'absolute', pointerEvents: 'none' },
  dim: { position: 'absolute', pointerEvents: 'none', backgroundColor: 'rgba(0,0,0,0.6)' },
  frame: {
    position: 'absolute',
    pointerEvents: 'none',
    borderWidth: 1.5,
    borderColor: '#FFFFFF',
  },
  line: { position: 'absolute', backgroundColor: 'rgba(255,255,255,0.25)' },
  upright: { top: 0, bottom: 0, width: 1 },
  lying: { left: 0, right: 0, height: 1 },
  corner: {
    position: 'absolute',
    pointerEvents: 'none',
    borderWidth: 2,
    borderColor: INK,
    borderRadius: 12,
    backgroundColor: '#FFFFFF',
  },
  heldCorner: { borderColor: OnDark.gold },
  side: {
    position: 'absolute',
    pointerEvents: 'none',
    borderWidth: 1,
    borderColor: INK,
    borderRadius: 3,
    backgroundColor: '#FFFFFF',
  },
  heldSide: { backgroundColor: OnDark.gold },
  busy: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  busyText: { color: '#FFFFFF' },
}));
