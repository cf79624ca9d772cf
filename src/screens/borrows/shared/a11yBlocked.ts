import { Platform, type View } from 'react-native';

/** A browser's button with the property takes no press: the element gets the mark alone. */
function markDisabled(view: View | null) {
  const element = view as unknown as Element | null;
  element?.setAttribute('aria-disabled', 'true');
  return () => element?.removeAttribute('aria-disabled');
}

/** For what is announced as disabled and yet can be pressed, to say why. Its `disabled` must not be set. */
export const a11yBlocked =
  Platform.OS === 'web' ? { ref: markDisabled } : { 'aria-disabled': true };
