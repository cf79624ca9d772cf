import type { Manifest } from 'expo-updates';

import type { Settings } from '../../../app.config';

export interface Release {
  commitMessage?: string;
  publishedTime?: string;
  runtimeVersion?: string;
}

/** Null without an update: Expo then gives an empty manifest. */
export function releaseOf(manifest?: Partial<Manifest>): Release | null {
  if (!manifest || !('createdAt' in manifest)) return null;
  const settings = manifest.extra?.expoClient?.extra as Settings | undefined;
  return {
    commitMessage: settings?.commitMessage,
    publishedTime: manifest.createdAt,
    runtimeVersion: manifest.runtimeVersion,
  };
}
