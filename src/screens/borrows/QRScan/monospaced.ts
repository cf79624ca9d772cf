import { Platform } from 'react-native';

/** Tells the letters and digits of a code apart. */
export const MONOSPACED = Platform.select({ ios: 'Menlo', default: 'monospace' });
