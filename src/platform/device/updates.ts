import * as Updates from 'expo-updates';

import { releaseOf } from './updateRelease';

export const updates = {
  isEnabled: Updates.isEnabled,
  runtimeVersion: Updates.runtimeVersion ?? '',
  channel: Updates.channel ?? '',
  /** Null while the installed version runs. */
  running: Updates.isEmbeddedLaunch ? null : releaseOf(Updates.manifest),
  /** Throws in development builds. */
  check: async () => {
    const { isAvailable, manifest } = await Updates.checkForUpdateAsync();
    return { isAvailable, release: releaseOf(manifest) };
  },
  download: async () => (await Updates.fetchUpdateAsync()).isNew,
  restart: async () => Updates.reloadAsync(),
  onAvailable: (listener: () => void) => {
    let wasAvailable = false;
    const subscription = Updates.addUpdatesStateChangeListener(({ context }) => {
      if (context.isUpdateAvailable && !wasAvailable) listener();
      wasAvailable = context.isUpdateAvailable;
    });
    return () => subscription.remove();
  },
};
