import type { CSSProperties } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { GlyphProps } from './Glyph';

/** In the browser the style sheet is also the function that turns styles into a class. */
const toCss = StyleSheet as unknown as (
  style: StyleProp<ViewStyle>,
) => [className: string, style?: CSSProperties];

/** A plain drawing, so that the first page does not wait for the phone's drawing library. */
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
      // As on phones, where a drawing keeps its size beside a long text.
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
