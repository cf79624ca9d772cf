import { TextInput, type HostInstance } from 'react-native';

export const focusedField = (): HostInstance | null => TextInput.State.currentlyFocusedInput();
