import type { ViewStyle } from 'react-native';

// The browser neither measures the tab nor lets the Tab key into it, and has it ready when it is shown
// again. `display: none` would have all of it laid out anew.
export const hiddenTab = { contentVisibility: 'hidden' } as ViewStyle;
