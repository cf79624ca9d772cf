import { createContext, useContext } from 'react';
import { Platform, type AccessibilityProps } from 'react-native';

import { a11yHidden } from '../platform/a11y';

/** True inside a `Touch` or `Card` that has its own spoken label. */
export const LabelledAbove = createContext(false);

/**
 * Accessibility props for pictures and badges. Inside a button with its own label they are silent on Android,
 * whose screen reader would stop at each of them.
 */
export function useSpoken(own: AccessibilityProps): AccessibilityProps {
  const isLabelledAbove = useContext(LabelledAbove);
  return isLabelledAbove && Platform.OS === 'android' ? a11yHidden : own;
}
