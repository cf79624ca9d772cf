import type { ViewProps } from 'react-native';

/** A phone's fingers need no keys. */
export const gridKeys: ViewProps = {};
