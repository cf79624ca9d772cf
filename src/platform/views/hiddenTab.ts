import type { ViewStyle } from 'react-native';

/** The style of a tab that another one covers. Phones take such a tab out of the screen themselves. */
export const hiddenTab: ViewStyle = {};
