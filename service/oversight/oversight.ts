import type { Subject } from '../store';
import { seedLateLoans } from './seedLateLoans';

/** Every loan of the association, and what administrators do when members cannot settle it. */
export const oversight: Subject = {
  seed(store) {
    seedLateLoans(store);
    return {};
  },
  routes: [],
};
