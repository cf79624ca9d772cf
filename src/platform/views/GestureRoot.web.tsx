import { View, type ViewProps } from 'react-native';

/** Browsers need no gesture root, and its library would more than double what the first page loads. */
export const GestureRoot = (props: ViewProps) => <View {...props} />;
