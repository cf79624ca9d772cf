import { Platform, type View } from 'react-native';

/** In browsers the `aria-disabled` prop also blocks presses. The bare attribute does not. */
function markDisabled(view: View | null) {
  const element = view as unknown as Element | null;
  element?.setAttribute('aria-disabled', 'true');
  return () => element?.removeAttribute('aria-disabled');
}

/**
 * For a button that is announced as disabled and yet can be pressed, to say why. Leave its `disabled`
 * undefined: on phones `false` would win over this.
 */
export const a11yBlocked =
  Platform.OS === 'web' ? { ref: markDisabled } : { 'aria-disabled': true };
