import type { ReactNode } from 'react';
import { View } from 'react-native';

import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';

interface Props {
  width: number;
  height: number;
  color: string;
  inside?: ReactNode;
  children?: ReactNode;
}

const CORNERS = [
  { left: 0, top: 0, borderLeftWidth: 3, borderTopWidth: 3 },
  { right: 0, top: 0, borderRightWidth: 3, borderTopWidth: 3 },
  { left: 0, bottom: 0, borderLeftWidth: 3, borderBottomWidth: 3 },
  { right: 0, bottom: 0, borderRightWidth: 3, borderBottomWidth: 3 },
];

/** Only a guide: codes are read anywhere in the camera's picture. */
export function Viewfinder({ width, height, color, inside, children }: Props) {
  return (
    <View style={layout.cover}>
      <View style={styles.dim} />
      <View style={[styles.middle, { height }]}>
        <View style={styles.dim} />
        <View style={[styles.window, { width }]}>
          {inside}
          {CORNERS.map((corner, place) => (
            <View key={place} style={[styles.corner, { borderColor: color }, corner]} />
          ))}
        </View>
        <View style={styles.dim} />
      </View>
      <View style={[styles.dim, !!children && styles.below]}>{children}</View>
    </View>
  );
}

const styles = themedStyles(() => ({
  dim: { flex: 1, backgroundColor: 'rgba(0,0,0,0.7)' },
  middle: { flexDirection: 'row' },
  window: { justifyContent: 'center' },
  corner: { position: 'absolute', width: 28, height: 28 },
  below: { flexGrow: 1.5 },
}));
