import type { ViewStyle } from 'react-native';

// Covers further down are fetched when they come near: their light would keep the browser busy until then.
export const pausedOffScreen = { contentVisibility: 'auto' } as ViewStyle;
