/** For text and icons over photos or on dark pages: the palettes are made for light ones. */
export const OnDark = {
  gold: '#E8C468',
  text: '#FFFFFF',
  muted: 'rgba(255,255,255,0.65)',
  bar: '#111111',
} as const;
