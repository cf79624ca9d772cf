import type { CSSProperties } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { GlyphProps } from './Glyph';

/** react-native-web's `StyleSheet` can be called to turn styles into a CSS class. Its types do not say so. */
const toCss = StyleSheet as unknown as (
  style: StyleProp<ViewStyle>,
) => [className: string, style?: CSSProperties];

/** Plain SVG: react-native-svg would delay the first page. */
export function Glyph({
  path,
  size,
  color,
  fill = 'none',
  strokeWidth = 2,
  style,
  testID,
  accessibilityLabel,
  'aria-label': label = accessibilityLabel,
  'aria-hidden': hidden,
}: GlyphProps) {
  const [className, inline] = style ? toCss(style) : [];
  return (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill={fill}
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
      className={className}
      style={{ flexShrink: 0, ...inline }}
      role={label ? 'img' : undefined}
      aria-label={label}
      aria-hidden={hidden}
      data-testid={testID}
    >
      <path d={path} />
    </svg>
  );
}
