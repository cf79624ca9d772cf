import { appVersion } from '../../buildSettings';
import type { Release } from './updateRelease';

const nothing: Release | null = null;

export const updates = {
  isEnabled: false,
  runtimeVersion: appVersion,
  channel: '',
  running: nothing,
  check: async () => ({ isAvailable: false, release: nothing }),
  download: async () => false,
  restart: async () => window.location.reload(),
  onAvailable: (): (() => void) => () => undefined,
};
