import type { TextInputProps } from 'react-native';

/** Hides secrets that are not the member's password, so that the phone does not offer to save them. */
export const maskedInput: TextInputProps = { secureTextEntry: true, textContentType: 'none' };
