import { Text, useWindowDimensions, View } from 'react-native';

import { Icon } from '../../components/icons/Icon';
import { OneLineText } from '../../platform/views/OneLineText';
import type { IconName } from '../../theme/iconName';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';

/** In points: on narrower screens the longest tab name does not fit at full size. */
const NARROW_SCREEN = 384;

interface Props {
  icon: IconName;
  label: string;
  accent: string;
  isFocused: boolean;
  badge: number;
}

export function TabIcon({ icon, label, accent, isFocused, badge }: Props) {
  const isNarrow = useWindowDimensions().width < NARROW_SCREEN;
  const color = isFocused ? accent : Colors.tabInactive;
  return (
    <>
      <View style={[styles.spot, isFocused && styles.focusedSpot]}>
        <Icon name={icon} size={22} color={color} />
        {badge > 0 && (
          <View style={[styles.badge, { backgroundColor: accent }]}>
            <Text allowFontScaling={false} style={styles.count}>
              {badge > 99 ? '99+' : badge}
            </Text>
          </View>
        )}
      </View>
      <OneLineText
        maxFontSizeMultiplier={1.2}
        minimumFontScale={0.75}
        style={[
          styles.label,
          isNarrow && styles.smallLabel,
          isFocused && styles.focusedLabel,
          { color },
        ]}
      >
        {label}
      </OneLineText>
      <View style={[styles.line, isFocused && { backgroundColor: accent }]} />
    </>
  );
}

const styles = themedStyles(() => ({
  spot: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
  },
  focusedSpot: { backgroundColor: Colors.goldBg, borderColor: Colors.goldBorder },
  badge: {
    position: 'absolute',
    top: 0,
    left: 22,
    minWidth: 18,
    height: 18,
    borderRadius: 9,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { fontFamily: Typography.sansBold, fontSize: 10, color: Colors.textInverse },
  label: {
    width: '100%',
    paddingHorizontal: 2,
    textAlign: 'center',
    fontFamily: Typography.sans,
    fontSize: 11,
  },
  smallLabel: { fontSize: 10 },
  focusedLabel: { fontFamily: Typography.sansBold },
  line: { width: 18, height: 2, marginTop: 2, borderRadius: 1, backgroundColor: 'transparent' },
}));
