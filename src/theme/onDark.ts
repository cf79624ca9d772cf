/** The palettes are made for light pages: over a picture or a dark page their accents could not be seen. */
export const OnDark = {
  gold: '#E8C468',
  text: '#FFFFFF',
  muted: 'rgba(255,255,255,0.65)',
  bar: '#111111',
} as const;
