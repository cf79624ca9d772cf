import { Animated, View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';

interface Props {
  /** 0 to 100, also of a value that moves. */
  percent: number | Animated.Value;
  height?: number;
  color?: string;
  /** Of what is still to be done, on a coloured box. */
  trackColor?: string;
}

/** How much of something is done. The text beside it says so in words. */
export function ProgressBar({
  percent,
  height = 8,
  color = Colors.gold,
  trackColor = Colors.bgCardDeep,
}: Props) {
  const width =
    typeof percent === 'number'
      ? (`${percent}%` as const)
      : percent.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  return (
    <View style={[styles.track, { height, borderRadius: height / 2, backgroundColor: trackColor }]}>
      <Animated.View style={{ width, height, borderRadius: height / 2, backgroundColor: color }} />
    </View>
  );
}

const styles = themedStyles(() => ({
  track: { overflow: 'hidden' },
}));
