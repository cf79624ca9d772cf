import { createContext, useContext } from 'react';
import { Platform, type AccessibilityProps } from 'react-native';

import { a11yHidden } from '../platform/a11y';

/** True inside something pressed that has a label of its own. `Touch` and `Card` set it. */
export const LabelledAbove = createContext(false);

/**
 * What a picture, a badge or a mark says to screen readers. Inside something pressed that has its own label, Android's
 * screen reader would stop at each of them: there they are silent.
 */
export function useSpoken(own: AccessibilityProps): AccessibilityProps {
  const isLabelledAbove = useContext(LabelledAbove);
  return isLabelledAbove && Platform.OS === 'android' ? a11yHidden : own;
}
