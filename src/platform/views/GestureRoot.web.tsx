import { View, type ViewProps } from 'react-native';

/** Browsers need no root for gestures, and the library weighs more than the rest of the start. */
export const GestureRoot = (props: ViewProps) => <View {...props} />;
