import type { ViewStyle } from 'react-native';

export const pausedOffScreen: ViewStyle = {};
