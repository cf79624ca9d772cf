import { Keyboard, Platform, TextInput, type HostInstance } from 'react-native';

/** The field that the keyboard writes in. On Android, it keeps the focus when the keyboard closes. */
export const focusedField = (): HostInstance | null =>
  Platform.OS === 'android' && !Keyboard.isVisible()
    ? null
    : TextInput.State.currentlyFocusedInput();
