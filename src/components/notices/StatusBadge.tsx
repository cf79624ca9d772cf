import { View, type StyleProp, type ViewStyle } from 'react-native';

import { useSpoken } from '../../hooks/useSpoken';
import { a11yText } from '../../platform/a11y';
import { OneLineText } from '../../platform/views/OneLineText';
import type { IconName } from '../../theme/iconName';
import { useHasLargeText } from '../../theme/textSize';
import { themedStyles } from '../../theme/themedStyles';
import { Typography } from '../../theme/tokens';
import { toneColors, type Tone } from '../../theme/tones';
import { Icon } from '../icons/Icon';

interface Props {
  /** "" for an icon alone. */
  label: string;
  spoken?: string;
  variant?: Tone;
  icon?: IconName;
  size?: 'sm' | 'md';
  style?: StyleProp<ViewStyle>;
}

export function StatusBadge({
  label,
  spoken = label,
  variant = 'neutral',
  icon,
  size = 'sm',
  style,
}: Props) {
  const { text, background, frame } = toneColors(variant);
  const hasLargeText = useHasLargeText();
  const isMedium = size === 'md';
  return (
    <View
      {...useSpoken(a11yText(spoken))}
      style={[styles.badge, { backgroundColor: background, borderColor: frame }, style]}
    >
      {icon ? <Icon name={icon} size={isMedium ? 14 : 12} color={text} /> : null}
      {label ? (
        <OneLineText
          maxFontSizeMultiplier={1.6}
          // With a second line, phones would break a single word rather than shrink it.
          numberOfLines={hasLargeText && label.includes(' ') ? 2 : 1}
          style={[styles.label, isMedium && styles.labelMedium, { color: text }]}
        >
          {label}
        </OneLineText>
      ) : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  badge: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 6,
  },
  label: { flexShrink: 1, fontFamily: Typography.sansBold, fontSize: 11 },
  labelMedium: { fontSize: 13 },
}));
