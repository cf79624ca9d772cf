import { Animated, View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';

interface Props {
  percent: number | Animated.Value;
  height?: number;
  color?: string;
  trackColor?: string;
}

/** Silent for screen readers: a text beside it must give the figure. */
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
