import { haptic } from '../utils/haptic';

export const useHaptic = () => haptic;
