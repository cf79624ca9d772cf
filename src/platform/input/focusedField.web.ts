import { TextInput, type HostInstance } from 'react-native';

export const focusedField = () =>
  TextInput.State.currentlyFocusedField() as unknown as HostInstance | null;
