import * as Updates from 'expo-updates';

/** The runtime that replaces the app's code without a new installation. */
export const updates = {
  /** Only builds made to receive updates do. */
  isEnabled: Updates.isEnabled,
  isAvailable: async () => (await Updates.checkForUpdateAsync()).isAvailable,
  /** Tells whether there is new code to restart on. */
  download: async () => (await Updates.fetchUpdateAsync()).isNew,
  restart: () => Updates.reloadAsync(),
  onAvailable: (listener: () => void) => {
    let wasAvailable = false;
    const subscription = Updates.addUpdatesStateChangeListener(({ context }) => {
      if (context.isUpdateAvailable && !wasAvailable) listener();
      wasAvailable = context.isUpdateAvailable;
    });
    return () => subscription.remove();
  },
};
