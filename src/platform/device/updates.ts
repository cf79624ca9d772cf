import * as Updates from 'expo-updates';

import { releaseOf } from './updateRelease';

/** The runtime that replaces the app's code without a new installation. */
export const updates = {
  /** Only builds made to receive updates do. */
  isEnabled: Updates.isEnabled,
  runtimeVersion: Updates.runtimeVersion ?? '',
  channel: Updates.channel ?? '',
  /** The update that runs in the place of the installed code; none for the installed code itself. */
  running: Updates.isEmbeddedLaunch ? null : releaseOf(Updates.manifest),
  /** Fails in development. */
  check: async () => {
    const { isAvailable, manifest } = await Updates.checkForUpdateAsync();
    return { isAvailable, release: releaseOf(manifest) };
  },
  /** Tells whether there is new code to restart on. */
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
