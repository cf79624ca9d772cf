/** A browser gets the newest app each time it loads the page. */
export const updates = {
  isEnabled: false,
  isAvailable: async () => false,
  download: async () => false,
  restart: async () => window.location.reload(),
  onAvailable: (): (() => void) => () => undefined,
};
