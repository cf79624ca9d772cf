import type { ViewProps } from 'react-native';

export const gridKeys: ViewProps = {};
