import type { ViewStyle } from 'react-native';

// Covers load only near the screen. Until then their shimmer would keep the browser busy, so we pause it.
export const pausedOffScreen = { contentVisibility: 'auto' } as ViewStyle;
