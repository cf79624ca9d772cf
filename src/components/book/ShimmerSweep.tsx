import { View } from 'react-native';

import { useReduceMotion } from '../../hooks/useReduceMotion';
import { LoopingView } from '../../platform/LoopingView';
import { themedStyles } from '../../theme/themedStyles';

const BAND = 80;
/** Wider than a phone's picture: over a small cover the light passes, then rests. */
const TRAVEL = 480;

/** A light passing over the place of a picture. Its box clips it. */
export function ShimmerSweep({ active }: { active: boolean }) {
  const reduceMotion = useReduceMotion();
  if (!active || reduceMotion) return null;
  return (
    <View style={styles.box}>
      <LoopingView moves="translateX" from={-BAND} to={TRAVEL} duration={1800} style={styles.band}>
        <View style={styles.core} />
      </LoopingView>
    </View>
  );
}

const styles = themedStyles(() => ({
  box: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    left: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  band: { width: BAND, height: '100%', backgroundColor: 'rgba(255,255,255,0.22)' },
  core: {
    flex: 1,
    marginHorizontal: BAND / 4,
    backgroundColor: 'rgba(255,255,255,0.22)',
  },
}));
