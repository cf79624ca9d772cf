import type { Manifest } from 'expo-updates';

import type { Settings } from '../../../app.config';

/** What an update says of itself. */
export interface Release {
  commitMessage?: string;
  publishedTime?: string;
  runtimeVersion?: string;
}

/** Without updates the manifest is an empty object. Its message is the one that the build was given. */
export function releaseOf(manifest?: Partial<Manifest>): Release | null {
  if (!manifest || !('createdAt' in manifest)) return null;
  const settings = manifest.extra?.expoClient?.extra as Settings | undefined;
  return {
    commitMessage: settings?.commitMessage,
    publishedTime: manifest.createdAt,
    runtimeVersion: manifest.runtimeVersion,
  };
}
