import type { Subject } from '../store';
import type { LoggedAction } from './adminLog';

/** What administrators decide for everyone, and the log of what they do. */
export const configuration: Subject<{ adminLog: LoggedAction[] }> = {
  seed: () => ({ adminLog: [] }),
  routes: [],
};
