import { View, type StyleProp, type ViewStyle } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { Colors } from '../../theme/tokens';

interface Props {
  data?: readonly object[] | null;
  valueKey?: string;
  barsCount?: number;
  height?: number;
  gap?: number;
  activeColor?: string;
  todayColor?: string;
  zeroColor?: string;
  minWidth?: number;
  style?: StyleProp<ViewStyle>;
}

export function MiniSparkline({
  data,
  valueKey = 'total',
  barsCount = 7,
  height = 24,
  gap = 2,
  activeColor = Colors.gold,
  todayColor = Colors.warning,
  zeroColor = Colors.borderFaint,
  minWidth = 90,
  style,
}: Props) {
  if (!Array.isArray(data) || data.length === 0) return null;
  const values = data
    .slice(-barsCount)
    .map((item: Record<string, unknown>) => Number(item[valueKey]) || 0);
  const largest = Math.max(...values, 1);

  return (
    <View style={[styles.bars, { height, gap, minWidth }, style]}>
      {values.map((value, index) => {
        const share = value > 0 ? Math.max((value / largest) * 100, 20) : 8;
        const color = value > 0 ? activeColor : zeroColor;
        const isLast = index === values.length - 1;
        return (
          <View
            key={index}
            style={[
              styles.bar,
              { height: `${share}%`, backgroundColor: isLast ? todayColor : color },
            ]}
          />
        );
      })}
    </View>
  );
}

const styles = themedStyles(() => ({
  bars: { flexDirection: 'row', alignItems: 'flex-end' },
  bar: { flex: 1, minHeight: 2, borderRadius: 2 },
}));
