import { TextInput, type HostInstance } from 'react-native';

/** The text field in which the member types. */
export const focusedField = (): HostInstance | null => TextInput.State.currentlyFocusedInput();
