import { View, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';

import { useReduceMotion } from '../../platform/device/useReduceMotion';
import { LoopingView } from '../../platform/views/LoopingView';
import { Colors } from '../../theme/tokens';

interface Props {
  width?: DimensionValue;
  height?: DimensionValue;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

export function SkeletonBlock({ width = '100%', height = 16, borderRadius = 4, style }: Props) {
  const reduceMotion = useReduceMotion();
  const shape = { width, height, borderRadius, backgroundColor: Colors.borderFaint };
  if (reduceMotion) return <View style={[shape, { opacity: 0.5 }, style]} />;
  return (
    <LoopingView
      moves="opacity"
      from={0.35}
      to={0.7}
      duration={800}
      alternates
      style={[shape, style]}
    />
  );
}
