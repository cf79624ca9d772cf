import type { ViewStyle } from 'react-native';

/** Phones remove hidden tabs from the screen themselves. */
export const hiddenTab: ViewStyle = {};
