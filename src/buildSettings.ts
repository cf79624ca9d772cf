import Constants from 'expo-constants';

import type { Settings } from '../app.config';

const { expoConfig } = Constants;

/** The build settings of `app.config.ts`, as the running build carries them. */
export const buildSettings = (expoConfig?.extra ?? {}) as Settings;

export const appVersion = expoConfig?.version ?? '';
export const buildNumber = String(
  expoConfig?.ios?.buildNumber || expoConfig?.android?.versionCode || '',
);
