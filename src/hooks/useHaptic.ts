import { haptic } from '../utils/haptic';

/** The function stays the same for the screen's whole life. */
export const useHaptic = () => haptic;
