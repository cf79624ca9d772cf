import type { ViewStyle } from 'react-native';

// Skips layout and the Tab key in a hidden tab. `display: none` would lay it all out anew when it is shown.
export const hiddenTab = { contentVisibility: 'hidden' } as ViewStyle;
