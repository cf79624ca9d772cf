import Constants from 'expo-constants';

import type { Settings } from '../app.config';

/** The build settings of `app.config.ts`, as the running build carries them. */
export const settings = (Constants.expoConfig?.extra ?? {}) as Settings;
