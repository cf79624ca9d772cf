import type { ViewStyle } from 'react-native';

/** The style of a frame in which nothing moves while it is off the screen. Phones see to that themselves. */
export const pausedOffScreen: ViewStyle = {};
