import { memo, useEffect, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { mediaAddress } from '../../api/client/mediaAddress';
import { useNetworkReturn } from '../../hooks/useOnlineStatus';
import { useSpoken } from '../../hooks/useSpoken';
import { a11yImg } from '../../platform/a11y';
import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { LoopingView } from '../../platform/views/LoopingView';
import { pausedOffScreen } from '../../platform/views/pausedOffScreen';
import { Picture, type PictureProps } from '../../platform/views/Picture';
import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';
import { Icon } from '../icons/Icon';

interface Cover {
  /** An address outside the service, preferred to `cover_url`. */
  cover_external?: string | null;
  /** The service's own picture: an address or a path. */
  cover_url?: string | null;
}

interface Props {
  cover: Cover;
  apiBase?: string;
  /** Must give the size. */
  style?: StyleProp<ViewStyle>;
  iconSize?: number;
  resizeMode?: PictureProps['fit'];
  accessibilityLabel?: string;
  testID?: string;
}

export const CoverImage = memo(function CoverImage({
  cover,
  apiBase,
  style,
  iconSize = 22,
  resizeMode = 'cover',
  accessibilityLabel = 'Couverture du livre',
  testID,
}: Props) {
  const [failed, setFailed] = useState<string | null>(null);
  const address = mediaAddress(cover.cover_external || cover.cover_url, apiBase);
  const hasFailed = failed === address;

  const spoken = useSpoken(a11yImg(accessibilityLabel));

  useNetworkReturn(() => setFailed(null), hasFailed);

  if (!address || hasFailed) {
    return (
      <View
        {...spoken}
        testID={testID && `${testID}-fallback`}
        style={[styles.frame, styles.fallback, style]}
      >
        <Icon name="book" size={iconSize} color={Colors.textFaint} />
      </View>
    );
  }
  return (
    <View {...spoken} testID={testID} style={[styles.frame, style]}>
      <AwaitedPicture
        key={address}
        source={address}
        fit={resizeMode}
        // Titles mostly stand above the middle, and low frames show little of a cover.
        top={resizeMode === 'cover' ? '40%' : '50%'}
        onError={() => setFailed(address)}
      />
    </View>
  );
});

/** Covers stored on the phone show sooner: a shimmer over each would be a page's heaviest work. */
const LATE_MS = 200;

function AwaitedPicture(picture: PictureProps) {
  const hasCome = useRef(false);
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(!hasCome.current), LATE_MS);
    return () => clearTimeout(timer);
  }, []);
  const show = () => {
    hasCome.current = true;
    setLate(false);
  };
  return (
    <>
      <Picture {...picture} onLoad={show} />
      {isLate && <ShimmerSweep />}
    </>
  );
}

const SHIMMER_WIDTH = 80;
const SHIMMER_TRAVEL = 480;

function ShimmerSweep() {
  if (useReduceMotion()) return null;
  return (
    <View style={styles.box}>
      <LoopingView
        moves="translateX"
        from={-SHIMMER_WIDTH}
        to={SHIMMER_TRAVEL}
        duration={1800}
        style={styles.band}
      >
        <View style={styles.core} />
      </LoopingView>
    </View>
  );
}

const styles = themedStyles(() => ({
  frame: { overflow: 'hidden', backgroundColor: Colors.bgInput },
  fallback: { alignItems: 'center', justifyContent: 'center' },
  box: {
    ...pausedOffScreen,
    position: 'absolute',
    inset: 0,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  band: { width: SHIMMER_WIDTH, height: '100%', backgroundColor: 'rgba(255,255,255,0.22)' },
  core: {
    flex: 1,
    marginHorizontal: SHIMMER_WIDTH / 4,
    backgroundColor: 'rgba(255,255,255,0.22)',
  },
}));
