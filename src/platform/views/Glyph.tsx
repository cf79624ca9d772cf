/*
 * Draws one path as a rounded outline, from coordinates in a 24 by 24 box scaled to the wanted
 * size.
 */
import type { AccessibilityProps, StyleProp, ViewStyle } from 'react-native';
import { Path, Svg } from 'react-native-svg';

export interface GlyphProps extends AccessibilityProps {
  path: string;
  size: number;
  color: string;
  fill?: string;
  strokeWidth?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * `rest` is spread last, so a given `fill` or `strokeWidth` replaces the defaults below.
 */
export function Glyph({ path, size, color, ...rest }: GlyphProps) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
      {...rest}
    >
      <Path d={path} />
    </Svg>
  );
}
