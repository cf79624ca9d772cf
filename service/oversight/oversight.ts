import type { Subject } from '../store';

/** Every loan of the association, and what administrators do when members cannot settle it. */
export const oversight: Subject = {
  routes: [],
};
