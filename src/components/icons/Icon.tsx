import { memo } from 'react';
import type { Insets, StyleProp, ViewStyle } from 'react-native';

import { useSpoken } from '../../hooks/useSpoken';
import { a11yImg } from '../../platform/a11y';
import { Glyph, type GlyphProps } from '../../platform/views/Glyph';
import { glyphs, iconNames } from '../../theme/glyphs';
import type { IconName } from '../../theme/iconName';
import { layout } from '../../theme/texts';
import { Colors } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';

// A Map: the service sends names too, and "constructor" would find a built-in method of a plain
// object.
const paths = new Map<string, string>(
  Object.entries(iconNames).map(([name, glyph]) => [name, glyphs[glyph]]),
);

export interface IconProps extends Partial<Omit<GlyphProps, 'path'>> {
  name: IconName;
}

export const Icon = memo(function Icon({
  name,
  size = 24,
  color = Colors.gold,
  accessibilityLabel,
  ...rest
}: IconProps) {
  return (
    <Glyph
      path={paths.get(name) ?? glyphs.circle}
      size={size}
      color={color}
      {...useSpoken(a11yImg(accessibilityLabel))}
      {...rest}
    />
  );
});

interface IconTouchableProps extends IconProps {
  onPress?: () => void;
  hitSlop?: Insets;
  style?: StyleProp<ViewStyle>;
  disabled?: boolean;
}

export function IconTouchable({
  onPress,
  hitSlop,
  style,
  accessibilityLabel,
  disabled = false,
  ...icon
}: IconTouchableProps) {
  return (
    <Touch
      label={accessibilityLabel || 'Bouton'}
      hitSlop={hitSlop}
      disabled={disabled}
      onPress={onPress}
      style={[layout.tap, style, disabled && { opacity: 0.6 }]}
    >
      <Icon {...icon} />
    </Touch>
  );
}
